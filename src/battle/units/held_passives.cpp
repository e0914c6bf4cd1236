/*
 * Reads and fires the passives in unit.passives. Sums, chances and use counts go through
 * ForEachUnlocked, which applies the PassiveLock, while the resets reach locked passives too.
 * Changes of the counters are noted in the delta. EffectPassiveSkillCalc works in two phases: it
 * first collects the skills that answer the event, then runs them, and these may come back here
 * for other units or moments.
 */
#include "battle/units/held_passives.h"

#include "battle/core/battle.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/play_skill_action.h"
#include "battle/units/chance.h"
#include "battle/units/held_buffs.h"
#include "battle/units/nested_reaction.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_passive.h"

namespace {

template<class F> void ForEachUnlocked(const BasePlayUnit& unit, F visit)
{
    // Looked up once, before the first visit, so one walk keeps to one answer even if a visit
    // changes the buffs.
    const bool isLocked = !unit.passives.empty() && ContainsBuff(unit, UnitBuffType::PassiveLock);
    for (const auto& passive : unit.passives)
        if (!isLocked || passive->isIgnoredPassiveLock)
            visit(*passive);
}

// Sets the given counters to 0 and notes the passive. An empty list of counters leaves them as
// they are and just notes it, which is what PassiveSyncCount needs.
void ResetUses(BasePlayUnit& unit, std::initializer_list<std::int32_t UnitPassive::*> counters, MultiPlayUnitChangeInfo& delta)
{
    for (const auto& passive : unit.passives) {
        for (const auto counter : counters)
            (*passive).*counter = 0;
        delta.ChageUnitPassive(*passive);
    }
}

} // namespace

void AddPassive(BasePlayUnit& unit, const PassiveGroupTargetEffectInfo& row, std::int32_t effectStringID, bool effectStringGreen)
{
    unit.passives.push_back(Ref<UnitPassive>::Make());
    unit.passives.back()->InitPassive(unit.battle, row, effectStringID, effectStringGreen);
}

float GetPassivePer(const BasePlayUnit& unit, PassiveEffectType type, const BasePlayUnit* target, UnitPassiveCheckTime time)
{
    if (type == PassiveEffectType::None)
        return 0;
    float sum = 0;
    ForEachUnlocked(unit,
                    [&](const UnitPassive& passive) { passive.GetPassiveEffectFloatValue({time, &unit, target}, type, sum); });
    if (sum > 0)
        PlayLog::Line(unit, "GetPassivePer : {} : {} : {}", unit, type, sum);
    return sum;
}

bool IsPassive(const BasePlayUnit& unit, PassiveEffectType type, const BasePlayUnit* target)
{
    // Drawn before the lock or the passives are looked at, so the number of draws doesn't depend
    // on what the unit holds. The passives share this one value.
    const float rand = DrawChance();
    bool applies = false;
    ForEachUnlocked(unit, [&](const UnitPassive& passive) {
        // `|=` doesn't stop at the first hit, so the remaining passives are still asked.
        applies |= passive.GetPassiveEffect({.unit = &unit, .target = target}, type, rand);
    });
    return applies;
}

float GetPassivePerUseCount(BasePlayUnit& unit, PassiveEffectType type, MultiPlayUnitChangeInfo& delta)
{
    float sum = 0;
    ForEachUnlocked(unit,
                    [&](UnitPassive& passive) { passive.GetPassiveEffectFloatValueUseCount({.unit = &unit}, type, sum, delta); });
    if (sum > 0)
        PlayLog::Line(unit, "GetPassivePerUseCount : {} : {} : {}", unit, type, sum);
    return sum;
}

void PassiveUseCount(BasePlayUnit& unit, PassiveEffectType type, MultiPlayUnitChangeInfo& delta)
{
    ForEachUnlocked(unit, [&](UnitPassive& passive) { passive.PassiveUseCount({.unit = &unit}, type, delta); });
}

void PassiveSyncCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    ResetUses(unit, {}, delta);
}

// The three resets widen: this one clears chainCount, PassiveInitTurnCount also turnCount, and
// PassiveInitCount also Count.
void PassiveInitChainCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    ResetUses(unit, {&UnitPassive::chainCount}, delta);
}

void PassiveInitTurnCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    ResetUses(unit, {&UnitPassive::chainCount, &UnitPassive::turnCount}, delta);
}

void PassiveInitCount(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    ResetUses(unit, {&UnitPassive::chainCount, &UnitPassive::turnCount, &UnitPassive::Count}, delta);
}

void EffectPassiveSkillCalc(BasePlayUnit& unit, UnitPassiveCheckTime time, Link<BasePlayUnit> attackUnit,
                            Link<BasePlayUnit> deffenceUnit, MultiPlayUnitChangeInfo& delta, SkillActions& actions, bool effect)
{
    const PassiveEvent event{time, &unit, deffenceUnit.Get(), attackUnit.Get()};
    // The skills run after the walk, since they could change the passives or the lock while these
    // are being visited. So the passives are judged on the state before the first of these skills.
    std::vector<UnitSkillPassiveData> fired;
    ForEachUnlocked(unit, [&](UnitPassive& passive) { passive.GetPassiveEffectSkillCalc(event, delta, fired); });

    const SkillUse use{&unit, attackUnit, deffenceUnit, nullptr, UnitAttackType::PassiveAction};
    // A new guard for each skill, which lives until its SkillCalc returns. When MayRun refuses,
    // that skill is dropped and the next one is still tried.
    for (const auto& [skill, chance, actionType] : fired)
        if (const NestedReaction reaction(unit); reaction.MayRun())
            skill->SkillCalc(use, unit.battle->unitScriptList, PlaySkillAction::Of(unit), actions,
                             effect || actionType == PassiveEffectActionType::Immediate);
}
