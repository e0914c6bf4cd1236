/*
 * Keeps a team's mana and passives, and takes over its state from sync records. Mana changed in
 * play is held within its limits, while received values are written as they come. A full record
 * passes its changing numbers to the overload for deltas, then brings the passives and the bag of
 * units.
 */
#include "battle/core/play_base_team.h"

#include "battle/core/battle.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/team_records.h"
#include "battle/units/unit_passive.h"

void PlayBaseTeam::ChangeMana(std::int32_t mana, MultiPlayTeamChangeInfo* delta)
{
    // Added in 64 bits, so that a large amount cannot overflow before the cut. With 5 of 8, adding
    // 10 gives 8 and spending 7 gives 0.
    currentMana.Set(std::min(std::max(Saturate32(std::int64_t(currentMana.Value()) + mana), 0), maxMana.Value()));
    if (delta)
        delta->currentMana = currentMana.Value();
}

void PlayBaseTeam::AddPassive(Battle& battle, const PassiveGroupTargetEffectInfo& passive, std::int32_t effectStringID,
                              bool effectStringGreen)
{
    passives.emplace_back(Ref<UnitPassive>::Make())->InitPassive(&battle, passive, effectStringID, effectStringGreen);
}

float PlayBaseTeam::GetPassivePer(const BasePlayUnit* unit, PassiveEffectType type, UnitPassiveCheckTime time) const
{
    float sum = 0;
    if (type != PassiveEffectType::None)
        for (const auto& passive : passives)
            passive->GetPassiveEffectFloatValue({.time = time, .unit = unit, .target = unit}, type, sum);
    return sum;
}

void PlayBaseTeam::SetSyncInfo(Battle& battle, const MultiPlayTeamInfo& record)
{
    ChainMaxCount = record.ChainMaxCount;
    accountID = record.accountID;
    SetSyncInfo({record.team, record.ChainUseCount, record.currentMana, record.maxMana});
    AddSyncPassives(battle, passives, record.passive);

    waitChainUnitPosition.clear();
    // A position at which no unit is found is dropped from the bag.
    for (const auto position : record.waitChainUnitPosition)
        if (const auto unit = battle.GetUnit(record.team, position))
            waitChainUnitPosition.push_back(unit);
}

void PlayBaseTeam::SetSyncInfo(const MultiPlayTeamChangeInfo& delta)
{
    ChainUseCount = delta.ChainUseCount;
    maxMana.Set(delta.maxMana);
    currentMana.Set(delta.currentMana);
}
