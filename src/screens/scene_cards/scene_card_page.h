#pragma once

#include "engine/scene/component.h"

class Label;
class Pair3TextUI;
class SceneCardProfile;
struct BRSceneCard;

// A scene card in full: its picture, story, stats and skill. Template: "popupbox:SceneCardPage".
class SceneCardPage : public Component {
public:
    Link<SceneCardProfile> profile;
    Link<Label> titleText, conditionText, storyText, skillEffectDescText;
    std::vector<Link<Pair3TextUI>> statRows; // name, value and increase; further stats are not shown
    FIELDS_OF(Component, profile, titleText, conditionText, storyText, skillEffectDescText, statRows)

    void Init(const Ref<BRSceneCard>& card) { Init(card, *card); }
    // With what a level-up that makes `next` of it adds to each stat.
    void Init(const Ref<BRSceneCard>& card, const BRSceneCard& next);

private:
    void ShowStats(const BRSceneCard& card, const BRSceneCard& next);
};
