/*
 * Fills the boss's bar: picture, name, level, health in numbers and the state of its great skill.
 * Init reads the dungeon and the boss once and hides the turn count and the tip. After that,
 * SetHPBarText and SetBossSpecialSkillTurn update the parts that change. The great skill is the
 * one in slot Chain3, and its tip shows while the skill's area is held down.
 */
#include "battle/scene/bars/boss_hp_helper.h"

#include "battle/core/battle.h"
#include "battle/scene/bars/bar_parts.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/buff_icon_helper.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/special_mode_rows.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input/pointer_events.h"
#include "framework/text/bctm_pro.h"

COMPONENT(BossHPHelper)
COMPONENT(AlienBossHpHelper)

namespace {

// The boss that the mode's table names; in other modes the unit itself.
std::int32_t PicturedBoss(const DungeonData& dungeon, ContentsType content, std::int32_t unitID)
{
    switch (content) {
    case ContentsType::AlienNomalDungeon:
    case ContentsType::AlienSpecialDungeon: return dungeon.alienMonsterID;
    case ContentsType::GuildDungeon: return dungeon.areaMonsterID;
    // The mode's row can be absent, and then the unit's own ID is used, as in modes without a
    // table.
    case ContentsType::BossDungeon: return dungeon.personalBossInfo ? dungeon.personalBossInfo->BossID : unitID;
    case ContentsType::WorldRaid: return dungeon.worldRaidDungeonList ? dungeon.worldRaidDungeonList->BossID : unitID;
    default: return unitID;
    }
}

} // namespace

void BossHPHelper::SetHPBarText(double hp, double hpMax)
{
    UnitInfoUI::SetHPBarText(hp, hpMax);
    // The label gets whole numbers with the fraction cut off, so 12.7 reads as 12 and a rest below
    // 1 reads as 0.
    hpText->SetText(Truncate64(hp), Truncate64(hpMax));
}

void AlienBossHpHelper::Init(const DungeonData& dungeon, const BasePlayUnit& boss)
{
    const BRUnitInfo& hero = *boss.unitInfo;
    BarParts::ShowBossPicture(PicturedBoss(dungeon, boss.battle->content, hero.ID), bossImage);
    level->SetText(hero.Level);
    if (bossName)
        bossName->SetText(BMString::GetString(BMUnit::GetUnitNameStringID(hero.ID)));
    // The level's number is set above; this call only gives it the colour of the boss's element.
    SetLevel(hero.Level, BMUnit::GetElementType(hero.ID));
    // Hidden until SetBossSpecialSkillTurn reports a turn other than 0.
    ShowPart(bossSkillTurn, false);
    ShowGreatSkill(boss);
    ShowPart(skillTip, false);
}

void AlienBossHpHelper::ShowGreatSkill(const BasePlayUnit& boss)
{
    const auto skill = boss.skillList.Get(SkillSlot::Chain3);
    // An empty slot and a skill ID of -1 both mean that there is no great skill. Icon and lock are
    // then hidden, and the early return leaves the tip without touch handlers.
    if (!skill || skill->skill_ID == -1) {
        ShowPart(bossSkill, false);
        ShowPart(bossLock, false);
        return;
    }
    if (bossSkill)
        BMUnit::SetSkillIcon(UnitSkillType::ChainSkill, skill->skill_ID, bossSkill);
    if (!skillTip)
        return;
    skillTip->setTip(*boss.unitInfo, SkillSlot::Chain3, *skill);
    // The tip opens on touching down and closes on letting go, so it needs no button to close it.
    const auto pointer = PointerEvents::Of(bossTimeSet);
    pointer->Downs().Subscribe(this, [this] { skillTip->Object()->Show(true); });
    pointer->Ups().Subscribe(this, [this] { skillTip->Object()->Show(false); });
}

void AlienBossHpHelper::SetLevel(std::int32_t, ElementType elementType)
{
    // A unit of none of the five elements gets a clear colour, which makes its level invisible.
    level->SetColor(BarParts::LevelColor(elementType).value_or(Color::Clear()));
}

void AlienBossHpHelper::SetBossSpecialSkillTurn(std::int32_t turn)
{
    // The lock and the count appear together while turns remain, and 0 hides both.
    ShowPart(bossLock, turn != 0);
    ShowPart(bossSkillTurn, turn != 0);
    if (bossSkillTurn)
        bossSkillTurn->SetText(turn);
}
