#pragma once

#include "battle/scene/bars/unit_info_ui.h"

class PlayControlPannelSkillTip;
struct DungeonData;

// A boss's HP at the top of the screen, in place of a bar.
class BossHPHelper : public UnitInfoUI {
public:
    Link<BCTMPro> hpText;
    FIELDS_OF(UnitInfoUI, hpText)

    void SetHPBarText(double hp, double hpMax) override;
    void SetLevel(std::int32_t, ElementType) override {}
};

// The same with the boss's face, name and great skill. Template: "common:alien_boss_hp".
class AlienBossHpHelper : public BossHPHelper {
public:
    Link<Image> bossImage;
    Link<BCTMPro> level;
    Link<SceneObject> bossTimeSet; // holding it shows the tip
    // These are optional.
    Link<BCTMPro> bossName;
    Link<Image> bossSkill;
    Link<SceneObject> bossLock;
    Link<BCTMPro> bossSkillTurn;
    Link<PlayControlPannelSkillTip> skillTip;
    FIELDS_OF(BossHPHelper, bossImage, level, bossTimeSet, bossName, bossSkill, bossLock, bossSkillTurn, skillTip)

    void Init(const DungeonData& dungeon, const BasePlayUnit& boss);
    // Only colours the level.
    void SetLevel(std::int32_t, ElementType elementType) override;
    void SetBossSpecialSkillTurn(std::int32_t turn) override;

private:
    void ShowGreatSkill(const BasePlayUnit& boss);
};
