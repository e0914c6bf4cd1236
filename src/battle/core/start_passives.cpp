/*
 * Hands out the passives that units bring to a battle. A unit's ids come from its own slots, its
 * bonus list and the list of its side; each id is looked up, and every target row of the passive
 * found is matched against units and teams, which then receive it. The bonus list is read while
 * passives are being given, so the guild's buffs have to be added to it before SetPassive runs.
 */
#include "battle/core/start_passives.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_passives.h"
#include "battle/units/skill_passive_target.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/guild/guild_buffs.h"

namespace {

// Those who stand, and the wave that is about to enter.
UnitList Receivers(const Battle& battle)
{
    UnitList units;
    for (const auto& unit : battle.unitScriptList)
        if (!unit->IsDie())
            units.push_back(unit);
    // Waiting units are picked by wave alone: with wave 2 current, those marked 2 receive passives
    // and those marked 3 are left out.
    for (const auto& unit : battle.waitUnitScriptList)
        if (unit->waveTurn == battle.currentWave)
            units.push_back(unit);
    return units;
}

void RealUsePassive(Battle& battle, const BasePlayUnit& giver, const PassiveGroupTargetEffectInfo& row,
                    std::int32_t effectStringID, bool effectStringGreen)
{
    // Units and teams are matched independently, so one row can reach both.
    for (const auto& unit : Receivers(battle))
        if (SkillPassiveTarget::SelectsUnit(row.targetGroup, giver, *unit))
            AddPassive(*unit, row, effectStringID, effectStringGreen);
    for (const auto& team : battle.teamInfo)
        if (SkillPassiveTarget::SelectsTeam(row.targetGroup, giver.team, team->team))
            team->AddPassive(battle, row, effectStringID, effectStringGreen);
}

void UsePassiveID(Battle& battle, BasePlayUnit& unit, std::int32_t passiveID)
{
    // An id that has no passive is passed over without stopping the rest.
    if (const auto passive = BMUnit::GetPassive(passiveID))
        UsePassive(battle, unit, *passive);
}

} // namespace

void SetPassive(Battle& battle, const UnitList& units, const std::vector<std::int32_t>& bonusAlly,
                const std::vector<std::int32_t>& bonusEnermy)
{
    for (const auto& unit : units) {
        for (const auto& [slot, own] : unit->passiveScriptList)
            UsePassiveID(battle, *unit, own->passive_ID);
        for (const auto id : unit->bonusPassive)
            UsePassiveID(battle, *unit, id);
        // By side, so that in a raid the second player's heroes don't count as monsters.
        for (const auto id : unit->IsAlly() ? bonusAlly : bonusEnermy)
            UsePassiveID(battle, *unit, id);
    }
}

void SetPassive(Battle& battle, const UnitList& units)
{
    SetPassive(battle, units, BMContents::GetDungeonPassive(TeamType::Ally, battle.dungeonID),
               BMContents::GetDungeonPassive(TeamType::Enermy, battle.dungeonID));
}

void UsePassive(Battle& battle, BasePlayUnit& unit, const PassiveGroupInfo& passive, std::int32_t effectStringID,
                bool effectStringGreen)
{
    for (const auto& row : passive.targetEffectGroup)
        RealUsePassive(battle, unit, *row, effectStringID, effectStringGreen);
}

void SetGuildPassive(Battle& battle)
{
    const auto bought = BMGuild::GetBuyBuff();
    // Appended, so the bonuses that a unit already has are kept; a second call would add the same
    // ids again.
    for (const auto& unit : battle.GetTeamUnits(battle.myTeam))
        unit->bonusPassive.insert(unit->bonusPassive.end(), bought.begin(), bought.end());
}
