/*
 * Creates the units of a battle from the lists that the mode supplies, one for each team. The
 * battle's unitList owns them, while the lists for the field, the waiting and the previous wave
 * hold only links. A newly loaded unit has its skills but not yet its abilities; LetWait or
 * InitUnitScriptInfo sets those, and the latter then lets the mode decide the starting HP.
 */
#include "battle/core/unit_loading.h"

#include "base/play_unit_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_setup.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/subtractive_random.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battle_parameters.h"

namespace {

// All clients of a raid must load the same monsters, so they draw from the seed of their room.
std::int32_t DrawGroup(const Battle& battle, const std::vector<PlayUnitInfo>& units, std::int32_t wave)
{
    // If the largest group of the wave is 2, the upper bound handed to the draw is 3, so that
    // group 2 can come up as well.
    std::int32_t largest = 0;
    for (const auto& unit : units)
        if (unit.waveTurn == wave)
            largest = std::max(largest, unit.group);
    if (!battle.IsLiveWorldRaid())
        return BMUserInfo::GetPlayRand(0, largest + 1);
    // Each wave has a seed of its own: a room seed of 100 gives 102 for wave 2. The 64-bit sum
    // keeps a large seed from overflowing before it is cut to 32 bits.
    const auto seed = static_cast<std::int32_t>(std::int64_t(BMUserInfo::State().worldRaidInfo->RandomSeed()) + wave);
    return SubtractiveRandom(seed).Next(0, largest + 1);
}

void PlayUnitLoading(Battle& battle, const std::vector<PlayUnitInfo>& units)
{
    std::map<std::int32_t, std::int32_t> groupOfWave;
    for (const auto& unit : units) {
        // Drawn once per wave, at its first grouped unit, since a second draw could mix two
        // line-ups. A negative group belongs to every line-up and needs no draw.
        if (unit.group >= 0 && !groupOfWave.contains(unit.waveTurn))
            groupOfWave[unit.waveTurn] = DrawGroup(battle, units, unit.waveTurn);
        const bool isInLineUp = unit.group < 0 || unit.group == groupOfWave[unit.waveTurn];
        if (isInLineUp && battle.mode->TakesPart(unit))
            UnitLoading(battle, unit.team, unit.pos, unit.unitInfo, unit.waveTurn, unit.monsterPatten);
    }
}

} // namespace

void PlayInfoLoading(Battle& battle)
{
    for (const auto& team : battle.teamInfo)
        PlayUnitLoading(battle, team->team == battle.myTeam ? battle.mode->CreatePlayUnitInfoMyTeam(battle, team->team)
                                                            : battle.mode->CreatePlayUnitInfoOtherTeam(battle, team->team));
}

Link<BasePlayUnit> UnitLoading(Battle& battle, UnitTeam team, EUnitPosition position, const Ref<BRUnitInfoAndItem>& unitInfo,
                               std::int32_t wave, std::int32_t patternID)
{
    // Held by pointer, so the reference and the returned link stay valid when further units are
    // added.
    BasePlayUnit& unit = *battle.unitList.emplace_back(std::make_unique<BasePlayUnit>());
    SetUnitInfo(unit, &battle, unitInfo, team, position, battle.GetBaseTeam(team)->teamType);
    unit.skillOnOff = unitInfo->skillOnOff;
    unit.waveTurn = wave;
    if (patternID != -1)
        unit.pattern = BMContents::GetMonsterPatternCopyValue(patternID);
    SetSkillSlot(unit);
    return &unit;
}

void LetWait(Battle& battle, BasePlayUnit& unit)
{
    SetUnitAbility(unit, nullptr);
    battle.waitUnitScriptList.push_back(&unit);
}

void RemoveUnit(Battle& battle, Link<BasePlayUnit> unit)
{
    // The links go first, while the unit still exists; its owner is erased last, which destroys
    // it.
    for (UnitList* list : {&battle.unitScriptList, &battle.waitUnitScriptList, &battle.preWaveUnit})
        std::erase(*list, unit);
    std::erase_if(battle.unitList, [removed = unit.Get()](const auto& owned) { return owned.get() == removed; });
}

void InitUnitScriptInfo(Battle& battle, const UnitList& units)
{
    for (const auto& unit : units)
        SetUnitAbility(*unit, battle.GetBaseTeam(unit->team));
    // A loop of its own, so that every unit has its abilities, and with them its maximum HP,
    // before any starting HP is set.
    for (const auto& unit : units)
        battle.mode->CreatePlayUnit(*unit);
}

bool HasBoss(const UnitList& units)
{
    return std::ranges::any_of(units, [](const auto& unit) { return unit->isBoss; });
}

Ref<BRUnitInfoAndItem> NPCUnitCreate(std::int32_t id, std::int32_t level, std::int32_t tier, std::int32_t grade,
                                     std::int32_t rareness, std::vector<Ref<CommonItemInfo>> items)
{
    return BRUnitInfoAndItem::CreateUnitInfo(-1, id, level, tier, grade, rareness, std::move(items));
}

void SetSkillOnOff(Battle& battle)
{
    // The slot's index serves as the position on the field; a slot whose unit is not there is
    // skipped.
    for (const auto& slot : battle.userParty)
        if (const auto unit = battle.GetUnit(battle.myTeam, static_cast<EUnitPosition>(slot->SlotIndex)))
            unit->skillOnOff = slot->SkillOnOff;
}
