/*
 * Decides whether one trigger row of a passive holds for an event. CheckTrigger finds the row's
 * type in a table and calls the test beside it with a Question, which bundles the row's values,
 * the passive and the event. The tests are mostly templates that the table fills with a moment, a
 * comparison, a unit of the event or a buff, so a new condition often needs only one more table
 * line. A unit or battle that is missing makes its condition fail.
 */
#include "battle/units/passive_triggers.h"

#include "battle/core/battle.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/family_row.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_elements.h"
#include "battle/units/unit_passive.h"
#include "battle/units/unit_stats.h"
#include "data/player/records/br_unit_info_and_item.h"

namespace {

using enum PassiveActiveType;
using enum UnitPassiveCheckTime;

// Holds references only, to what CheckTrigger was given. It lives for one test and must not be
// kept beyond it.
struct Question {
    const PassiveActiveInfo& info;
    const UnitPassive& passive;
    const PassiveEvent& event;
};

// Whom a condition is about
constexpr auto Holder = &PassiveEvent::unit;
// Pointers to members of the event, so that the table can name the unit at compile time. The event
// may leave one null, which Whether checks before it runs a test.
constexpr auto Target = &PassiveEvent::target;
constexpr auto Attacker = &PassiveEvent::attackUnit;

// How it compares with the row's value
constexpr std::greater_equal<> AtLeast;
// Both bounds take in the value itself, though the table types end in MT and LT: with a value of
// 3, ConditionTurnLT still holds in turn 3, and so does ConditionTurnMT.
constexpr std::less_equal<> AtMost;
constexpr std::equal_to<> Exactly;

// Moments

template<UnitPassiveCheckTime Time> bool At(const Question& question)
{
    return question.event.time == Time;
}

// Turns the moment into a chain number from 1 to 3, which needs Active_Chain1 to Active_Chain3 to
// follow one another in the enum. With a value of 2, Exactly holds at the second chain, AtLeast at
// the second and third, AtMost at the first and second.
template<auto Compare> bool AtChain(const Question& question)
{
    const auto time = question.event.time;
    // The range must be checked before the comparison. A moment before Active_Chain1 would give 0
    // or less, and AtMost would accept it.
    return time >= Active_Chain1 && time <= Active_Chain3 &&
           Compare(ToInt(time) - ToInt(Active_Chain1) + 1, question.info.intValue);
}

// Conditions on the passive and on the battle

template<auto Uses> bool HasUsesLeft(const Question& question)
{
    // A limit of 3 lets the counts 0, 1 and 2 through and stops at 3. This only compares; raising
    // the counter is left to whoever uses the passive.
    return question.passive.*Uses < question.info.intValue;
}

template<auto Number, auto Compare> bool BattleHas(const Question& question)
{
    // A passive that is in no battle fails. Number may be a field or a getter of Battle, since
    // std::invoke reads either.
    const auto battle = question.passive.playBase;
    return battle && Compare(std::invoke(Number, *battle), question.info.intValue);
}

// The row's value is a unit ID here, not a number to compare with. IsAlly is asked without a
// second unit, so the side doesn't depend on who holds the passive.
bool AllyOfIDLives(const Question& question)
{
    const auto battle = question.passive.playBase;
    return battle && std::ranges::any_of(battle->unitScriptList, [&](const auto& unit) {
               return unit->IsAlly() && unit->unitInfo->ID == question.info.intValue && !unit->IsDie();
           });
}

// Conditions on one unit of the event

template<auto Who, auto Test> bool Whether(const Question& question)
{
    // The null check also governs tests that ask for an absence: without a target,
    // ConditionTargetNotLossOfSight fails instead of holding. Tests that need the row's values
    // take the question as a second argument; the others take the unit alone and may be plain
    // members such as isHero.
    const BasePlayUnit* unit = question.event.*Who;
    if constexpr (std::is_invocable_v<decltype(Test), const BasePlayUnit&>)
        return unit && std::invoke(Test, *unit);
    else
        return unit && Test(*unit, question);
}

template<UnitBuffType Type> bool Holds(const BasePlayUnit& unit)
{
    return ContainsBuff(unit, Type);
}

template<UnitBuffType Type> bool Lacks(const BasePlayUnit& unit)
{
    return !ContainsBuff(unit, Type);
}

template<SkillNeedUnitState State> bool Counts(const BasePlayUnit& unit)
{
    return unit.IsSkillNeedUnitState(State);
}

template<SkillSlot Slot> bool ActsFrom(const BasePlayUnit& unit)
{
    return unit.currentSlot == Slot;
}

bool HasLostAlly(const BasePlayUnit& unit)
{
    return GetDieAllyUnitCount(unit) > 0;
}

bool HasDebuff(const BasePlayUnit& unit)
{
    return GetDebuffStateCount(unit) > 0;
}

// Of the buffs that keep a unit from acting, only these are debuffs.
bool IsDisabled(const BasePlayUnit& unit)
{
    using enum UnitBuffType;
    return ContainsBuff(unit, Sturn) || ContainsBuff(unit, Petrification) || ContainsBuff(unit, Freezing);
}

// Reads floatValue, while the other tests that compare with the row use intValue. A row for an HP
// condition must therefore fill the float.
template<auto Compare> bool HasHP(const BasePlayUnit& unit, const Question& question)
{
    return Compare(unit.GetFillAmountHP(), question.info.floatValue);
}

// Counts the unit's own turns, unlike ConditionTurnMT and ConditionTurnLT, which read the turn of
// the battle.
template<auto Compare> bool HasTurns(const BasePlayUnit& unit, const Question& question)
{
    return Compare(unit.unitTurnCount, question.info.intValue);
}

// AnswerDeath raises this counter for the killer before it fires Active_DieEnermyAttackMe, so a
// passive that answers that moment already sees the new kill.
bool HasKills(const BasePlayUnit& unit, const Question& question)
{
    return unit.GetSkillNeedUnitState(SkillNeedUnitState::KillCount) >= question.info.intValue;
}

bool HasLevel(const BasePlayUnit& unit, const Question& question)
{
    return unit.unitInfo->Level >= question.info.intValue;
}

bool HasElement(const BasePlayUnit& unit, const Question& question)
{
    // The event's attacker is passed along as it is, and may be null here, since Whether has
    // checked only the unit under test.
    return ShowsElement(unit, static_cast<ElementType>(question.info.intValue), question.event.attackUnit);
}

// The event must have a target, yet the state is read from the unit under test, which is the
// holder in the table.
bool WasHealed(const BasePlayUnit& unit, const Question& question)
{
    return question.event.target && unit.IsSkillNeedUnitState(SkillNeedUnitState::RealHealSkill);
}

bool HoldsThatBuff(const BasePlayUnit& unit, const Question& question)
{
    return ContainsBuff(unit, static_cast<UnitBuffType>(question.info.intValue));
}

// 0 asks for a buff, -1 for either, and any other value for a debuff.
bool HoldsThatKind(const BasePlayUnit& unit, const Question& question)
{
    const std::int32_t kind = question.info.intValue;
    // With -1 the first half asks for buffs, and if there are none the second half still accepts a
    // debuff. With 0 the second half is closed, and with 1 the first.
    return ((kind == 0 || kind == -1) && GetBuffStateCount(unit) > 0) || (kind != 0 && HasDebuff(unit));
}

// Each filled template is a plain function, so a bare pointer is enough and the table can be
// constexpr.
struct TriggerRow {
    PassiveActiveType type;
    bool (*holds)(const Question&);
};

// Some moments have another name than the type they serve: TimeAttackEnd_Active waits for
// Active_AttackDamage, TimeDeffenceEnd_Active for Active_DeffenceDamage, and
// TimeDamageSetHP_Passive for Passive_SkillEndSetHP. Go by the pair and not by the likeness of the
// names.
constexpr TriggerRow Rows[] = {
    // Moments at which values are asked for
    {TimeAll_Passive, At<Passive_All>},
    {TimeAttackDamage_Passive, At<Passive_AttackDamage>},
    {TimeDamageSetHP_Passive, At<Passive_SkillEndSetHP>},

    // Moments of a turn
    {TimeStartTurn_Active, At<Active_StartTurn>},
    {TimeChain_Active, AtChain<Exactly>},
    {TimeChainMT_Active, AtChain<AtLeast>},
    {TimeChainLT_Active, AtChain<AtMost>},
    {TimeBigDamageMePer20_Active, At<Active_BigDamageMePer20>},
    {Time_NextTurnUnit_Active, At<Active_NextTurnUnit>},
    {TimeEndTurn_Active, At<Active_EndTurn>},

    // Moments of an attack
    {TimeAttackStart_Active, At<Active_AttackStart>},
    {TimeDeffenceAttackEnermy_Active, At<Active_DefAttackEnermy>},
    {TimeDeffence_Active, At<Active_Def>},
    {TimeEffect_Debuff_Active, At<Active_Effect_Debuff>},
    {TimeAttackEnd_Active, At<Active_AttackDamage>},
    {TimeDeffenceEnd_Active, At<Active_DeffenceDamage>},
    {TimeCountAttack_Active, At<Active_CountAttack>},

    // Moments of a revival and of a death
    {TimeEffect_YellowOath_Active, At<Active_Effect_YellowOath>},
    {TimeEffect_SealSoul_Active, At<Active_Effect_SealSoul>},
    {TimeEffect_Nightmare_Active, At<Active_Effect_Nightmare>},
    {TimeEnermyDieAttackMe_Active, At<Active_DieEnermyAttackMe>},
    {TimeDieMe_Active, At<Active_DieMe>},
    {TimeAllyDie_Active_FirstCheck, At<Active_DieAlly_FirstCheck>},
    {TimeDie_Active, At<Active_Die>},
    {TimeAllyDie_Active, At<Active_DieAlly>},
    {TimeEnermyDie_Active, At<Active_DieEnermy>},

    // The passive
    {ConditionMaxCountEffect, HasUsesLeft<&UnitPassive::Count>},
    {ConditionMaxTurnCountEffect, HasUsesLeft<&UnitPassive::turnCount>},
    {ConditionMaxChainCountEffect, HasUsesLeft<&UnitPassive::chainCount>},

    // The battle
    {ConditionTurnMT, BattleHas<&Battle::currentTurn, AtLeast>},
    {ConditionTurnLT, BattleHas<&Battle::currentTurn, AtMost>},
    {ConditionWaveMT, BattleHas<&Battle::currentWave, AtLeast>},
    {ConditionDieCountMT, BattleHas<&Battle::GetEnemyDieCount, AtLeast>},
    {ConditionLiveCountMT, BattleHas<&Battle::GetEnemyLiveCount, AtLeast>},
    {ConditionAllyMe_Active, AllyOfIDLives},

    // The holder
    {ConditionHPMT, Whether<Holder, HasHP<AtLeast>>},
    {ConditionHPLT, Whether<Holder, HasHP<AtMost>>},
    {ConditionUnitTurnMT, Whether<Holder, HasTurns<AtLeast>>},
    {ConditionUnitTurnLT, Whether<Holder, HasTurns<AtMost>>},
    {ConditionKillCount, Whether<Holder, HasKills>},
    {ConditionElimentType, Whether<Holder, HasElement>},
    {ConditionFullSP, Whether<Holder, CheckCooltimeSpecialSkill>},
    {ConditionAllyDie, Whether<Holder, HasLostAlly>},
    {ConditionDebuff, Whether<Holder, HasDebuff>},
    {ConditionImpossibilitySkill, Whether<Holder, IsDisabled>},
    {ConditionChainSkill1, Whether<Holder, ActsFrom<SkillSlot::Chain1>>},
    {ConditionChainSkill2, Whether<Holder, ActsFrom<SkillSlot::Chain2>>},
    {ConditionChainSkill3, Whether<Holder, ActsFrom<SkillSlot::Chain3>>},
    {ConditionAttackAll, Whether<Holder, Counts<SkillNeedUnitState::EnermyAllTarget>>},
    {ConditionAttackOnlyOne, Whether<Holder, Counts<SkillNeedUnitState::EnermyOnlyOne>>},
    {ConditionCriticalAttack, Whether<Holder, Counts<SkillNeedUnitState::CriticalCount>>},
    {ConditionGetCritical, Whether<Holder, Counts<SkillNeedUnitState::CriticalSuffer>>},
    {ConditionHeal, Whether<Holder, WasHealed>},

    // The target
    {ConditionTargetHPMT, Whether<Target, HasHP<AtLeast>>},
    {ConditionTargetHPLT, Whether<Target, HasHP<AtMost>>},
    {ConditionTargetHero, Whether<Target, &BasePlayUnit::isHero>},
    {ConditionTargetSturn, Whether<Target, Holds<UnitBuffType::Sturn>>},
    {ConditionTargetPetrification, Whether<Target, Holds<UnitBuffType::Petrification>>},
    {ConditionTargetFreezing, Whether<Target, Holds<UnitBuffType::Freezing>>},
    {ConditionTargetSilence, Whether<Target, Holds<UnitBuffType::Silence>>},
    {ConditionTargetBurn, Whether<Target, Holds<UnitBuffType::Burn>>},
    {ConditionTargetBleeding, Whether<Target, Holds<UnitBuffType::Bleeding>>},
    {ConditionTargetPoison, Whether<Target, Holds<UnitBuffType::Poison>>},
    {ConditionTargetDotDamage, Whether<Target, Holds<UnitBuffType::DotDamage>>},
    {ConditionTargetDebuffDP, Whether<Target, Holds<UnitBuffType::DelArmorRatio>>},
    {ConditionTargetLossOfSight, Whether<Target, Holds<UnitBuffType::LossOfSight>>},
    {ConditionTargetNotLossOfSight, Whether<Target, Lacks<UnitBuffType::LossOfSight>>},

    // The attacker, whatever the first one's name says
    {ConditionTargetLevelMT, Whether<Attacker, HasLevel>},
    {ConditionAttackerBuffType, Whether<Attacker, HoldsThatBuff>},
    {ConditionAttackerBuffOrDeBuffType, Whether<Attacker, HoldsThatKind>},
};

} // namespace

bool CheckTrigger(const PassiveActiveInfo& info, const UnitPassive& passive, const PassiveEvent& event)
{
    const TriggerRow* row = FindRow(Rows, info.type);
    // A type without a row counts as holding, so that it doesn't block the passive's other
    // conditions.
    return !row || row->holds({info, passive, event});
}
