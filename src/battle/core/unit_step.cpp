// All that follows from one chain block.

#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/turn_loop.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_stats.h"
#include "battle/units/unit_turn.h"

namespace {

// Of the maximum HP, in one step. As a float it is a little more than a fifth.
constexpr float BigDamageShare = 0.2f;

void CountGoals(BattleMode& mode, SkillSlot skill)
{
    using enum InstanceGoalType;
    if (skill == SkillSlot::None)
        return;
    // Every skill other than Chain1 counts toward OnlyChain1, so a Chain3 block adds two goals,
    // OnlyChain1 and CountChain3.
    mode.AddInstanceGoal(skill == SkillSlot::Chain1 ? CountChain1 : OnlyChain1);
    if (skill == SkillSlot::Chain2 || skill == SkillSlot::Chain3)
        mode.AddInstanceGoal(skill == SkillSlot::Chain2 ? CountChain2 : CountChain3);
}

// Those that the unit has hurt give a share of that back, up to a multiple of their buff's creator's attack.
void ReflectDamage(Battle& battle, BasePlayUnit& attacker, NextPlayChainSync& step)
{
    for (const auto& holder : battle.unitScriptList) {
        const auto buff = GetBuff(*holder, UnitBuffType::DamageReflection);
        // Nothing is given back without stored damage, without a known creator, whose attack sets
        // the limit, or to an ally.
        if (!buff || buff->damageReflection <= 0 || !buff->CreateUnit || holder->IsAllyOf(attacker))
            continue;
        // With an attack of 50 and a second value of 2, at most 100 comes back. If 500 is stored
        // and the first value is 0.3, the share is 150, so the attacker loses 100.
        const float most = GetAttackAP(*buff->CreateUnit) * buff->GetEffectValue2();
        const float share = buff->damageReflection * buff->GetEffectValue();
        AddHPCalc(attacker, {.amount = -std::min(share, most), .skillUnit = holder}, *step.lastPlayChainUnit, step.actionSkill);
    }
    // Clears all stores only after everyone has answered, including those that were skipped above,
    // so that nothing is carried over to the next block.
    for (const auto& holder : battle.unitScriptList)
        if (const auto buff = GetBuff(*holder, UnitBuffType::DamageReflection)) {
            buff->damageReflection = 0;
            step.lastPlayChainUnit->GetUnitTarget(*holder).ChangeSkillUnitBuff(*buff);
        }
}

void AnswerBigDamage(Battle& battle, BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    // For a maximum of 1000 the threshold lies just above 200: a total of 200 is not enough, 201
    // is.
    if (unit.GetMaxHP() * double(BigDamageShare) > unit.GetSkillNeedUnitState(SkillNeedUnitState::RealTotalDamage))
        return;
    EffectPassiveSkillCalc(unit, UnitPassiveCheckTime::Active_BigDamageMePer20, nullptr, &unit, delta, actions, true);
    if (const auto buff = GetBuff(unit, UnitBuffType::BigDamageMeHeal)) {
        // A share of the holder's own maximum, not of the damage: a value of 0.1 with a maximum of
        // 1000 heals 100.
        const auto heal = static_cast<float>(unit.GetMaxHP() * double(buff->GetEffectValue()));
        AddHPCalc(unit, {.amount = heal, .skillUnit = battle.lastAttacker, .hpCalcType = ChangetHPType::Heal}, delta, actions);
    }
}

} // namespace

void RM_NextPlayChainUnitNotNull(Battle& battle, SkillSlot skill, BasePlayUnit& unit, NextPlayChainSync& step)
{
    battle.LogStep();
    // Set before anything is computed, since AnswerBigDamage later names the last attacker as the
    // source of its heal.
    battle.lastAttacker = battle.currentUnitTurn = &unit;
    step.nextPlayChainUnit = MultiPlayUnitChangeInfo::Of(unit);
    for (const auto& each : battle.unitScriptList) {
        auto& delta = step.nextPlayChainUnit->GetUnitTarget(*each);
        if (!each->IsDie())
            PassiveInitChainCount(*each, delta);
    }

    // Goals count only the blocks of allied units.
    if (unit.IsAlly())
        CountGoals(*battle.mode, skill);
    RM_StartTurn(unit, battle.unitScriptList, skill, step);

    // Changes from here on belong to the time after the unit has acted. The record has to exist
    // before ReflectDamage, which writes into it.
    step.lastPlayChainUnit = MultiPlayUnitChangeInfo::Of(unit);
    ReflectDamage(battle, unit, step);
    // Asked after the reflection, which may have felled the unit; its buffs then don't tick.
    if (!unit.IsDie())
        TickBuff(unit, *step.lastPlayChainUnit, step.actionSkill);
    // Resolved before the loop below, so that the damage of these actions is included when big
    // damage is judged.
    RM_TurnSkill(battle, step.actionSkill);

    for (const auto& each : battle.unitScriptList) {
        auto& delta = step.lastPlayChainUnit->GetUnitTarget(*each);
        AnswerBigDamage(battle, *each, delta, step.actionSkill);
        EffectPassiveSkillCalc(*each, UnitPassiveCheckTime::Active_NextTurnUnit, nullptr, each, delta, step.actionSkill, true);
    }
}

void RM_TurnSkill(Battle& battle, SkillActions& actions)
{
    battle.LogStep();
    SkillNextPartCalc(actions);
}
