#pragma once

#include "engine/scene/component.h"
#include "widgets/small/hops.h"

class BCTMPro;
class Button;
class ResourceReward;

// The map's way to the story rush: it shows the next goal with its reward, and hops while one waits to be claimed.
class StoryRushIconUI : public Component {
public:
    Link<Button> iconBtn;
    Link<SceneObject> rewardObj;
    Link<ResourceReward> reward;
    Link<SceneObject> effect;
    Link<BCTMPro> title;
    Link<SceneObject> alarm;
    float btnActionDelay = 0.1f;
    FIELDS_OF(Component, iconBtn, rewardObj, reward, effect, title, alarm, btnActionDelay)

    // For the season and difficulty that are selected. It may hide the icon, or show it again.
    void UpdateUI();

protected:
    void Start() override;

private:
    Sequence UpdateAlarm();

    Hops hops;
};
