/*
 * Works out what a hit really takes from a unit, and what the attacker gets in return.
 * ReduceDamage applies passives and buffs to the amount and then, unless the hit is one that the
 * unit deals to itself on purpose, sends it through Defend. AnswerDamage takes the damage as a
 * positive size and needs an attacker. Both note changed buffs in `calc.delta` and hand HP changes
 * of other units to PassOn. Counters on the units, such as CriticalSuffer and DamageImmuneState,
 * link the hits of one step.
 */
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/chance.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_calc.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_buff.h"
#include "content/rows/battle/skill_effect_rows.h"

// As in HPChange, an amount is negative; a damage is its size.

namespace {

constexpr float ImmuneAmount = -1;
constexpr UnitSkillPartData ReversalStun{.turn = 2, .EffectPer2 = 0};

float ReduceAreaAttack(const HPCalc& calc, float amount)
{
    const auto attacker = calc.change.skillUnit;
    if (!attacker || attacker->GetSkillNeedUnitState(SkillNeedUnitState::EnermyAllTarget) <= 0)
        return amount;
    const auto buff = GetBuff(calc.unit, UnitBuffType::EnermyAllTargetDamageReduction);
    if (!buff)
        return amount;
    // A buff of 0.5 against 0.2 on the attacker leaves 0.3, so -1000 becomes -700. The buff is
    // used even when the attacker's share cancels it.
    const float reduction = buff->GetEffectValue() - GetBuffEffectPer(*attacker, UnitBuffType::TickBuffIgnoreDDReduction);
    UseBuff(calc.unit, *buff, calc.delta);
    return reduction > 0 ? amount * (1 - reduction) : amount;
}

// The damage that the shield of that type takes.
float Absorb(const HPCalc& calc, UnitBuffType type, float damage)
{
    const auto shield = GetBuff(calc.unit, type);
    if (!shield)
        return 0;
    // A shield of 500 hit by 300 takes it all and keeps 200. One of 300 hit by 300 or more takes
    // 300 and is erased, so an exact hit breaks it.
    if (shield->sheild > damage) {
        shield->sheild -= damage;
        calc.delta.ChangeSkillUnitBuff(*shield);
        return damage;
    }
    PlayLog::QaLine(calc.unit, "{} : {}", type == UnitBuffType::Shield ? "shield" : "ShieldAPPer", shield->sheild);
    EraseBuff(calc.unit, *shield, calc.delta);
    return std::exchange(shield->sheild, 0);
}

// An immunity that has taken one hit holds for the rest of the step.
bool IsImmune(const HPCalc& calc)
{
    constexpr auto Immune = SkillNeedUnitState::DamageImmuneState;
    BasePlayUnit& unit = calc.unit;
    // Asked first, so that further hits in the same step don't use CountDamageImmune again.
    if (unit.IsSkillNeedUnitState(Immune))
        return true;
    if (const auto buff = GetBuff(unit, UnitBuffType::CountDamageImmune)) {
        unit.AddSkillNeedUnitState(Immune);
        UseBuff(unit, *buff, calc.delta);
    }
    if (ContainsBuff(unit, UnitBuffType::TurnDamageImmune))
        unit.AddSkillNeedUnitState(Immune);
    return unit.IsSkillNeedUnitState(Immune);
}

// Moves the buff's share to its creator, who takes it by that factor. Answers what stays. Of a hit that the shields have taken
// whole there is nothing to share.
float TransferShare(const HPCalc& calc, const UnitBuff& buff, float amount, float factor)
{
    const auto guardian = buff.CreateUnit;
    if (amount == 0 || !guardian || guardian->IsDie() || guardian.Get() == &calc.unit)
        return amount;
    // With -1000, a share of 0.4 and a factor of 0.5, the creator gets -200 and the unit keeps
    // -600; the factor changes only the creator's side.
    const float share = amount * buff.GetEffectValue();
    calc.PassOn(*guardian, {.amount = share * factor, .skillUnit = calc.change.skillUnit, .addTransper = true});
    return amount - share;
}

float Transfer(const HPCalc& calc, float amount)
{
    if (const auto buff = GetBuff(calc.unit, UnitBuffType::DamageTransfer))
        amount = TransferShare(calc, *buff, amount, 1);
    // Each takes its share of what the ones before it have left: two of 0.5 turn -1000 into -500
    // and then -250.
    for (const auto& buff : GetBuffList(calc.unit, UnitBuffType::AbsoluteDamageTransfer))
        amount = TransferShare(calc, *buff, amount, buff->GetEffectValue2() > 0 ? buff->GetEffectValue2() : 1);
    return amount;
}

// Shields, immunities, guardians and the passive against critical hits, in this order.
float Defend(const HPCalc& calc, float amount)
{
    BasePlayUnit& unit = calc.unit;
    // The amount is negative and the shield's answer positive: -500 with 300 taken leaves -200 for
    // the next shield.
    amount += Absorb(calc, UnitBuffType::ShieldAPPer, -amount);
    const float absorbed = Absorb(calc, UnitBuffType::Shield, -amount);
    unit.dealmeta.shild += absorbed;
    amount += absorbed;

    if (IsImmune(calc))
        amount = ImmuneAmount;
    // A share that was passed on isn't passed on again; two units guarding each other would
    // otherwise send it back and forth.
    if (!calc.change.addTransper)
        amount = Transfer(calc, amount);

    constexpr auto Softening = PassiveEffectType::Effect_DefCriticalDamage;
    const BasePlayUnit* attacker = calc.change.skillUnit.Get();
    // Comes after the transfer, so it softens only the part that the unit keeps.
    if (unit.GetSkillNeedUnitState(SkillNeedUnitState::CriticalSuffer) > 0 && IsPassive(unit, Softening, attacker))
        amount *= 1 - GetPassivePer(unit, Softening, attacker);
    return amount;
}

} // namespace

float ReduceDamage(const HPCalc& calc)
{
    BasePlayUnit& unit = calc.unit;
    const BasePlayUnit* attacker = calc.change.skillUnit.Get();
    float amount = calc.change.amount;

    unit.AddSkillNeedUnitState(SkillNeedUnitState::ShootCountTurn);
    if (unit.IsSkillNeedUnitState(SkillNeedUnitState::CriticalSuffer))
        amount *= 1 - GetPassivePer(unit, PassiveEffectType::Effect_NotDuplication_DefCritical, attacker);
    amount *= 1 + GetBuffEffectPer(unit, UnitBuffType::DebuffPandora);
    amount = ReduceAreaAttack(calc, amount);

    // By now the hit has been counted and the buff against area attacks used, though no damage
    // comes through; shields and counted immunities are spared.
    if (ContainsBuff(unit, UnitBuffType::Isolation) || ContainsBuff(unit, UnitBuffType::SealSoul) ||
        unit.IsSkillNeedUnitState(SkillNeedUnitState::PhinixState))
        return 0;
    return calc.change.checkTargetMe && attacker == &unit ? amount : Defend(calc, amount);
}

void AnswerDamage(const HPCalc& calc, float damage)
{
    BasePlayUnit& unit = calc.unit;
    BasePlayUnit& attacker = *calc.change.skillUnit;
    if (ContainsBuff(unit, UnitBuffType::Burn))
        attacker.AddSkillNeedUnitState(SkillNeedUnitState::BurnStateTargetAttack);
    if (ContainsBuff(unit, UnitBuffType::Sturn))
        attacker.AddSkillNeedUnitState(SkillNeedUnitState::SturnStateTargetAttack);

    // A value of 0.3 passes when the draw is below 0.3. Without the buff nothing is drawn, but a
    // value of 1 still draws, unlike in PassesChance; using that here would shift the later draws
    // of the play generator.
    if (const auto reversal = GetBuff(unit, UnitBuffType::FlowReversal); reversal && reversal->GetEffectValue() > DrawChance())
        InitBuff(UnitBuffType::Sturn, ReversalStun, attacker, &unit, 1, calc.delta.GetUnitTarget(attacker), calc.actions);

    const float lifeSteal = GetPassivePer(attacker, PassiveEffectType::Effect_Vampire, &unit);
    if (lifeSteal > 0 && !attacker.IsDie() && (attacker.position != unit.position || attacker.team != unit.team))
        calc.PassOn(
            attacker,
            {.amount = lifeSteal * damage, .skillUnit = &attacker, .hpCalcType = ChangetHPType::Heal, .addTransper = true});

    // The turn loop gives it back once the attacker's action is over.
    if (const auto reflection = GetBuff(unit, UnitBuffType::DamageReflection)) {
        // Hits add up: 300 and then 200 make 500.
        reflection->damageReflection += damage;
        calc.delta.ChangeSkillUnitBuff(*reflection);
    }
}
