/*
 * Implements a unit's log name and those operations on its counters that are more than a plain
 * read or write.
 */
#include "battle/units/base_play_unit.h"

#include "data/player/records/br_unit_info_and_item.h"

BasePlayUnit::BasePlayUnit() = default;
BasePlayUnit::~BasePlayUnit() = default;

std::string BasePlayUnit::LogName() const
{
    return fmt::format("{}_{}_{}", team, position, unitInfo ? unitInfo->ID : -1);
}

void BasePlayUnit::AddSkillNeedUnitState(SkillNeedUnitState state, std::int32_t value)
{
    // The sum is made in 64 bits and then limited: 2147483647 plus 1 stays 2147483647 instead of
    // overflowing.
    SetSkillNeedUnitState(state, Saturate32(std::int64_t{GetSkillNeedUnitState(state)} + value));
}

void BasePlayUnit::ClearDamageStringEffectValue()
{
    using enum SkillNeedUnitState;
    // States not named here outlast the step; ShootCountTurn, which ReduceDamage raises, is one of
    // them.
    for (const auto state :
         {CriticalSuffer, TurnBuffCount, PhinixState, LossOfSight, ViewTotalDamage, ViewTotalcritical, EnermyAllTarget, TotalHeal,
          KillUnit, BurnStateTargetAttack, SturnStateTargetAttack, EnermyOnlyOne, RealTotalDamage, RealTotalCritical,
          RealTotalTargetMaxHPPerDamage, RealCountAddSkillDamage, DamageImmuneState, SealSoulState})
        InitSkillNeedUnitState(state);
}
