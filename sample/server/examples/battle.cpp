/*
 * Creates arguments for the popups shown during and after a battle: results, repeated runs,
 * rank-ups, skill switches and a hero's profile. BattleResult and RepeatRun share the rewards from
 * BattleRewards, and template parameters set the dungeon and outcome. Some functions also leave
 * traces outside their argument: damage entries are added through BMContents, and the profiled
 * hero lives in a variable of this namespace.
 */
#include "framework/popup_args/battle.h"
#include "base/enums/modes/party_type.h"
#include "base/records/arenas/br_arena_result.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_setup.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_post_resource_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/rewards.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Owns the unit that HeroInBattle builds. The popup argument holds just a plain pointer to it, so
// the unit has to outlive that function; the next call replaces it and ends the earlier one's
// life.
Managed<std::unique_ptr<BasePlayUnit>> profiledUnit;

// The player's first hero, wounded and under some effects.
Ref<PopupBoxArg> HeroInBattle()
{
    BasePlayUnit& unit = *(*profiledUnit = std::make_unique<BasePlayUnit>());
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(BMUserInfo::GetUnitList().front());
    SetUnitInfo(unit, nullptr, hero, UnitTeam::Team1p, EUnitPosition::EFront_1, TeamType::Ally);
    SetUnitAbility(unit, nullptr);
    // Maximum HP is read after the hero's info and abilities have been applied, so the 70 percent
    // refers to the unit as set up.
    unit.currentHP = unit.GetMaxHP() * 0.7;
    // Burn is listed twice on purpose of having two separate entries of one type. The IDs come
    // from the list's size after each insertion; on a list that starts empty they are 1, 2 and 3.
    for (const UnitBuffType type : {UnitBuffType::Burn, UnitBuffType::Burn, UnitBuffType::AddAttackRatio}) {
        const auto buff = unit.currentBuff.emplace_back(UnitBuff::CreateBuff(type));
        buff->uidBuff = std::int32_t(unit.currentBuff.size());
        buff->TargetUnit = &unit;
    }
    const auto profile = Ref<PBUnitIngameDetailProfile>::Make();
    profile->unitInfo = &unit;
    return profile;
}

Ref<PopupBoxArg> SkillSwitches()
{
    const auto switches = Ref<PBSkillOnOff>::Make();
    switches->partyInfo = BMUserInfo::GetDungeonPartyInfo();
    // Switches off one skill of the first party member, so that the popup has both states to show.
    // The party must not be empty.
    switches->partyInfo.front()->SetSkillOff(SkillSlot::Chain2, true);
    return switches;
}

// The last reward is copied into a BRPostResourceInfo, a different record type from its
// neighbours, so the list mixes both.
std::vector<Ref<BRResourceInfo>> BattleRewards()
{
    return {Amount(ResourceType::TotalCash, 20), Amount(ResourceType::Gold, 6000), Amount(ResourceType::Item, 1, 10104),
            Ref<BRPostResourceInfo>::Make(*Amount(ResourceType::Item, 1, 10201))};
}

// The story team has fought in that dungeon.
template<std::int32_t DungeonID, bool IsWon, bool IsBossStage = false> Ref<PopupBoxArg> BattleResult()
{
    // Raised by 9130 before each use, so the heroes get 15370, 24500, 33630 and so on. A slot that
    // yields no hero is passed over without raising it.
    float dealt = 6240;
    for (const auto& slot : BMUserInfo::GetPartyInfo(PartyType::Dungeon))
        if (const auto hero = BRUnitInfoAndItem::CreateUnitInfo(slot))
            BMContents::AddDealMeta(hero, TeamType::Ally,
                                    {.pos = static_cast<EUnitPosition>(slot->SlotIndex), .attack = dealt += 9130});
    const auto result = Ref<PBDungeonResult>::Make();
    result->dungeonID = DungeonID;
    result->dungeonName = BMContents::DungeonName(DungeonID);
    result->clear = result->nextStageVisible = IsWon;
    result->isBossStage = IsBossStage;
    result->monsterKillCount = result->turnCount = 7;
    result->arenaResult = Ref<BRArenaResult>::Of({.iWinLose = IsWon, .iBeforeMatchPoint = 1240, .iAfterMatchPoint = 1256});
    // After a defeat the reward list stays as the argument type leaves it.
    if (IsWon)
        result->listResource = BattleRewards();
    return result;
}

template<class Run> Ref<PopupBoxArg> RepeatRun()
{
    const auto run = Ref<Run>::Make();
    // The numbers agree with each other: of 20 planned runs 12 were played, and 11 wins plus 1
    // loss make those 12.
    std::tie(run->repeatCount, run->repeatPlayCount, run->winCount, run->loseCount) = std::tuple(20, 12, 11, 1);
    run->repeatReward = BattleRewards();
    return run;
}

Ref<PopupBoxArg> RepeatChoice()
{
    const auto choice = Ref<PBDungeonRepeatSet>::Make();
    choice->dungeonID = 1;
    return choice;
}

Ref<PopupBoxArg> RankUp()
{
    const auto rise = Ref<PBUserRankUp>::Make();
    std::tie(rise->prevRank, rise->nextRank, rise->famePoint) = std::tuple(11, 12, 10);
    return rise;
}

// The dungeon ID and the flags are all that separate the result variants; one function builds
// them.
const Popups popups{
    {"PopupboxDungeonResult"_popup, BattleResult<1, true>},
    {"PopupboxDungeonResult"_popup, BattleResult<9, false>, "defeat"},
    {"PopupboxDungeonResult"_popup, BattleResult<9, true, true>, "boss"},
    {"PopupboxDungeonResult"_popup, BattleResult<50101, true>, "raid"},
    {"PopupboxDungeonResult"_popup, BattleResult<40003, true>, "arena"},
    {"PopupboxDungeonRepeatSet"_popup, RepeatChoice},
    {"PopupboxDungeonRepeatStop"_popup, RepeatRun<PBDungeonRepeatStop>},
    {"PopupboxDungeonRepeatResult"_popup, RepeatRun<PBDungeonRepeatResult>},
    {"PopupBoxUserRankUp"_popup, RankUp},
    {"PopupIngameUnitInfo"_popup, HeroInBattle},
    {"PopupboxSkillOnOff"_popup, SkillSwitches},
};

} // namespace
} // namespace Examples
