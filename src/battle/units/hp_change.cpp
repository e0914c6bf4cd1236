/*
 * Computes changes of a unit's HP and SP and notes them in its delta. AddHPCalc turns away dead
 * and sealed units; SetHPCalc then reduces the amount, applies it to calcHP, settles death or
 * revival, and fires the answers. Those answers can change HP again through HPCalc::PassOn, so the
 * calls nest. isCalcDie is the shared mark of death, which makes a death count once. RecordHP
 * comes last, so that the delta shows the state after the answers.
 */
#include "battle/units/hp_change.h"

#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_calc.h"
#include "battle/units/nested_reaction.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_buff.h"

namespace {

// What is left of a heal. A healer under a HealCounter is hurt by it instead.
float ReduceHeal(const HPCalc& calc)
{
    BasePlayUnit& unit = calc.unit;
    const auto healer = calc.change.skillUnit;
    // A heal of 100 with passives of 0.2 becomes 120.
    const float heal =
        calc.change.amount * (1 + GetPassivePer(unit, PassiveEffectType::Effect_NotDuplication_HealAdd, healer.Get()));

    // A hit of nothing comes here too, and no word may tell of a heal then.
    const auto refuse = [&](UnitBuffType reason) {
        if (heal > 0)
            unit.OnNotice.Publish({.buffType = reason, .colorType = BuffSkillColorType::Red});
        return 0.0f;
    };
    // With a heal of 120 and an effect value of 0.5, the healer gets a change of -60 and the unit
    // gets 0. The heal is refused even when the guard doesn't let the counter run. A change that
    // is itself a counter looks for no other.
    if (const auto counter = healer && !calc.change.isHealCounter ? GetBuff(*healer, UnitBuffType::HealCounter) : nullptr) {
        if (const NestedReaction reaction(unit); reaction.MayRun())
            calc.PassOn(*healer, {.amount = -(heal * counter->GetEffectValue()),
                                  .skillUnit = counter->CreateUnit,
                                  .addTransper = true,
                                  .isHealCounter = true});
        return refuse(UnitBuffType::HealCounter);
    }
    if (ContainsBuff(unit, UnitBuffType::HealImmune) || ContainsBuff(unit, UnitBuffType::SealSoul))
        return refuse(UnitBuffType::HealImmune);
    // Noted before the maximum cuts the HP, so healing beyond it counts too.
    unit.AddSkillNeedUnitState(SkillNeedUnitState::RealHealSkill, Truncate(heal));
    return heal;
}

// Damage that nobody is there to answer for still counts as taken.
void NoteDamage(const HPCalc& calc, float damage)
{
    if (const auto attacker = calc.change.skillUnit) {
        // A hit by an enemy fires both moments, this one first; a hit by an ally fires just
        // Active_Def.
        if (!attacker->IsAllyOf(calc.unit))
            calc.Fire(calc.unit, UnitPassiveCheckTime::Active_DefAttackEnermy);
        calc.Fire(calc.unit, UnitPassiveCheckTime::Active_Def);
        attacker->dealmeta.attack += damage;
    }
    calc.unit.dealmeta.def += damage;
    ++calc.unit.dealmeta.defCnt;
}

// Brings HP back between 0 and the maximum. True when the unit has died of this change, and not of one nested in it.
bool SettleHP(const HPCalc& calc)
{
    BasePlayUnit& unit = calc.unit;
    // Such damage leaves 1 HP, so neither a revival nor a death follows.
    if (unit.calcHP <= 0 && calc.change.checkNotKillDamage)
        unit.calcHP = 1;
    if (unit.calcHP <= 0) {
        unit.calcHP = 0;
        TryRevival(calc);
    }
    // A nested change may have killed the unit by now, and then its HP stays 0.
    unit.calcHP = unit.isCalcDie ? 0 : std::min(unit.calcHP, unit.GetMaxHP());
    // The exchange sets the mark and answers whether it was already set. With 30 HP, a hit of 50
    // and no revival, the first call gives true; a later one gives false, so the death isn't
    // answered twice.
    return unit.calcHP <= 0 && !std::exchange(unit.isCalcDie, true);
}

void CountDeath(BasePlayUnit& unit)
{
    unit.dieCount = Saturate32(std::int64_t{unit.dieCount} + unit.dieCountPoint);
}

float SetHPCalc(const HPCalc& calc)
{
    BasePlayUnit& unit = calc.unit;
    const auto cause = calc.change.skillUnit;
    // An amount of 0 takes the path of a heal.
    const bool isDamage = calc.change.amount < 0;
    const float amount = isDamage ? ReduceDamage(calc) : ReduceHeal(calc);

    unit.calcHP += amount;
    if (unit.isTestUnit)
        unit.calcHP = unit.GetMaxHP();
    // Draws a chance at each change that gets here, heals included.
    if (IsPassive(unit, PassiveEffectType::Effect_NeverDie))
        unit.calcHP = unit.GetMaxHP();

    // Comes before SettleHP: when a passive fired here kills the unit in a nested change, SettleHP
    // gives false and the death is left to that change.
    if (isDamage)
        NoteDamage(calc, -amount);
    // Tests the amount asked for, so a refused heal still raises healCnt, while it adds 0 to the
    // healer's sum.
    if (cause && calc.change.amount > 0) {
        cause->dealmeta.heal += amount;
        ++unit.dealmeta.healCnt;
    }

    const bool hasDied = SettleHP(calc);
    // Set before the answers below, so that skills they fire can already see the kill.
    if (cause && hasDied)
        cause->AddSkillNeedUnitState(SkillNeedUnitState::KillUnit);
    if (cause && isDamage)
        AnswerDamage(calc, -amount);
    if (hasDied)
        AnswerDeath(calc);

    // A passive may have raised it again by now.
    if (hasDied && unit.isCalcDie)
        CountDeath(unit);
    // Adds the amount before the cut: at 90 of 100 HP, a heal of 30 adds 30 here, while currentHP
    // becomes 100.
    calc.delta.changeHP += amount;
    RecordHP(unit, calc.change.hpCalcType, calc.delta);
    return amount;
}

void Trace(const BasePlayUnit& unit, const HPChange& change, std::string_view stage, float amount)
{
    if (PlayLog::IsOn(unit))
        PlayLog::Line(unit, "AddHPCalc, attackUnit :{}, target : {}, {} : {}",
                      change.skillUnit ? change.skillUnit->LogName() : "", unit, stage, amount);
}

// False for a unit that has no SP.
bool StoreSP(BasePlayUnit& unit, std::int32_t value)
{
    // Also keeps the bounds of std::clamp in order, which a negative maximum would break.
    if (unit.maxSKP < 1)
        return false;
    unit.currentSKP = std::clamp(value, 0, unit.maxSKP);
    return true;
}

} // namespace

void HPCalc::PassOn(BasePlayUnit& other, const HPChange& consequence) const
{
    AddHPCalc(other, consequence, delta.GetUnitTarget(other), actions);
}

void HPCalc::Fire(BasePlayUnit& holder, UnitPassiveCheckTime time) const
{
    // For the changed unit this delta is already its own; another holder gets a nested one.
    EffectPassiveSkillCalc(holder, time, change.skillUnit, &unit, &holder == &unit ? delta : delta.GetUnitTarget(holder), actions,
                           false);
}

float AddHPCalc(BasePlayUnit& unit, const HPChange& change, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    if (unit.isCalcDie || unit.IsSkillNeedUnitState(SkillNeedUnitState::SealSoulState))
        return 0;
    Trace(unit, change, "damage1", change.amount);
    const float amount = SetHPCalc({unit, change, delta, actions});
    Trace(unit, change, "damage after", amount);
    if (amount < 0)
        unit.AddSkillNeedUnitState(SkillNeedUnitState::RealTotalDamage, Truncate(-amount));
    return amount;
}

void KillOutright(BasePlayUnit& unit, HPChange change, MultiPlayUnitChangeInfo& delta, SkillActions& actions)
{
    // Rounded up, or a rest would keep the unit alive, and nothing would answer its death.
    const auto rest = static_cast<float>(unit.calcHP);
    // If calcHP is a double of 16777217, the nearest float is 16777216, so the next one, 16777218,
    // is taken.
    change.amount = -(rest < unit.calcHP ? std::nextafter(rest, std::numeric_limits<float>::infinity()) : rest);
    AddHPCalc(unit, change, delta, actions);
    // Defences, a revival or the early return of AddHPCalc may have left HP. The death is counted
    // here just when the mark wasn't set yet.
    unit.calcHP = 0;
    if (!std::exchange(unit.isCalcDie, true))
        CountDeath(unit);
    RecordHP(unit, ChangetHPType::Damage, delta);
}

void RecordHP(const BasePlayUnit& unit, ChangetHPType type, MultiPlayUnitChangeInfo& delta)
{
    delta.currentHP = unit.calcHP;
    delta.isChangeHP = type;
    delta.isDie = unit.isCalcDie;
    delta.unitDieCount = unit.dieCount;
    if (type == ChangetHPType::None)
        return;
    // The delta takes the current id and the battle moves on: at 7, the delta gets 7 and the
    // battle 8. Type None writes the state without using up an id.
    delta.unitCalcChangeID = unit.battle->unitCalcChangeID;
    unit.battle->unitCalcChangeID = Saturate32(std::int64_t{delta.unitCalcChangeID} + 1);
}

void AddSPCalc(BasePlayUnit& unit, std::int32_t amount, MultiPlayUnitChangeInfo& delta)
{
    // The sum saturates and is then clamped: 4 of 5 SP plus 3 gives 5.
    SetSPCalc(unit, Saturate32(std::int64_t{unit.currentSKP} + amount), &delta);
}

// Without a delta the value is stored silently. OnChangeSP is published by SetSP and not here.
void SetSPCalc(BasePlayUnit& unit, std::int32_t value, MultiPlayUnitChangeInfo* delta)
{
    if (!StoreSP(unit, value) || !delta)
        return;
    delta->changeSKP = unit.currentSKP;
    delta->isChangeSP = true;
}

void SetSP(BasePlayUnit& unit, std::int32_t value)
{
    if (StoreSP(unit, value))
        unit.OnChangeSP.Publish(unit.currentSKP);
}
