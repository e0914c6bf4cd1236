#pragma once

#include "base/records/fwd.h"
#include "engine/core/enum.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class Image;
class Label;
class TimerUI;
class UnitDetailSkeletonHelper;

// The card of an alien boss: who it is, who has found it, what is left of it, and for how long.
class AlienBossScrollViewItem : public Component {
public:
    ENUM_IN_CLASS(EPROFILE_TYPE, DETAIL = 0, IMAGE = 1)

    Link<Image> hpBar;
    Link<BCTMPro> level, bossName, hpText;
    Link<Label> nick;
    Link<Image> typeImage, roleTypeImage;
    Link<TimerUI> timer;
    EPROFILE_TYPE profileType = EPROFILE_TYPE::IMAGE;
    // These are optional.
    Link<Button> chat; // shares the player's own boss
    Link<Image> bossImage;
    Link<UnitDetailSkeletonHelper> spineHelper;
    Link<SceneObject> clearEffect;                // it is over
    Link<SceneObject> clearImage, timerOverImage; // it has fallen; it has fled
    Link<Image> normalBossTextImage, worldBossTextImage;
    FIELDS_OF(Component, hpBar, level, bossName, hpText, nick, typeImage, roleTypeImage, timer, profileType, chat, bossImage,
              spineHelper, clearEffect, clearImage, timerOverImage, normalBossTextImage, worldBossTextImage)

    Ref<BRAlienDungeonInfo> ngInfo;

    void Init(Ref<BRAlienDungeonInfo> info);

protected:
    void Start() override;

private:
    void ShowFinder(bool hasOne);
    void ShowMonster(std::int32_t unitID);
    void ShowState();
    void CallForHelp();
    bool IsOwn() const;

    RequestGuard calling;
};
