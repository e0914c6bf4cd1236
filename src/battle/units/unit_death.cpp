/*
 * Brings a dying unit back if it can, and otherwise lets the battle answer its death. TryRevival
 * goes through the revivals in a fixed order and stops at the first that applies. AnswerDeath
 * credits the killer, then passes over the units twice: first over the fallen unit's side, where
 * sealed souls are freed, then over everyone. What this does to other units is nested in the
 * fallen unit's delta.
 */
#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_calc.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_stats.h"
#include "content/rows/battle/skill_effect_rows.h"

using enum UnitPassiveCheckTime;

namespace {

constexpr std::int32_t FreedSoulTurns = 2;

// Leaves the unit 1 HP and that share of its maximum. The counter keeps it from harm for the rest of the step.
void Revive(const HPCalc& calc, UnitBuffType shown, float share = 0, SkillNeedUnitState counter = SkillNeedUnitState::PhinixState)
{
    // With 1000 maximum HP a share of 0.2 gives 201. The added 1 is what keeps the unit alive when
    // the share is 0.
    calc.unit.calcHP = calc.unit.GetMaxHP() * share + 1;
    calc.delta.AddSkillUnitBuff(shown, BuffSkillColorType::Green);
    calc.unit.AddSkillNeedUnitState(counter);
}

// Each of the revivals answers whether it has applied.

bool ByPhoenixBuff(const HPCalc& calc)
{
    const auto buff = GetBuff(calc.unit, UnitBuffType::CountPhoenix);
    if (!buff)
        return false;
    Revive(calc, UnitBuffType::CountPhoenix, buff->GetEffectValue());
    UseBuff(calc.unit, *buff, calc.delta);
    return true;
}

bool ByBuff(const HPCalc& calc, UnitBuffType type)
{
    if (!ContainsBuff(calc.unit, type))
        return false;
    // No use is taken off here; these buffs end through TurnBuff.
    Revive(calc, type);
    return true;
}

bool ByPhoenixPassive(const HPCalc& calc)
{
    if (!IsPassive(calc.unit, PassiveEffectType::Effect_Phinix))
        return false;
    Revive(calc, UnitBuffType::CountPhoenix, GetPassivePerUseCount(calc.unit, PassiveEffectType::Effect_Phinix, calc.delta));
    return true;
}

bool ByPassive(const HPCalc& calc, PassiveEffectType effect, UnitBuffType shown, UnitPassiveCheckTime time,
               SkillNeedUnitState counter = SkillNeedUnitState::PhinixState)
{
    if (!IsPassive(calc.unit, effect))
        return false;
    // The use is counted and the HP restored before the moment fires, so the passives that answer
    // it find the unit alive and this use already spent.
    PassiveUseCount(calc.unit, effect, calc.delta);
    Revive(calc, shown, 0, counter);
    calc.Fire(calc.unit, time);
    return true;
}

bool BySealedSoul(const HPCalc& calc)
{
    // Only the death of an ally frees the soul, so without a living team mate the passive is
    // neither tried nor used up.
    return HasLivingTeamMate(calc.unit) && ByPassive(calc, PassiveEffectType::Effect_SealSoul, UnitBuffType::SealSoul,
                                                     Active_Effect_SealSoul, SkillNeedUnitState::SealSoulState);
}

// The death of an ally frees a sealed soul, which comes back healed and stronger.
void FreeSealedSoul(const HPCalc& calc, BasePlayUnit& ally)
{
    const auto seal = GetBuff(ally, UnitBuffType::SealSoul);
    if (!seal)
        return;
    MultiPlayUnitChangeInfo& delta = calc.delta.GetUnitTarget(ally);
    EndSealSoulBuff(ally, delta);
    ally.AddSkillNeedUnitState(SkillNeedUnitState::PhinixState);
    // 1000 maximum HP and a value of 0.3 heal 300. The seal's second value becomes the strength of
    // the two buffs below.
    const auto heal = static_cast<float>(ally.GetMaxHP() * seal->GetEffectValue());
    calc.PassOn(ally, {.amount = heal, .skillUnit = &calc.unit, .hpCalcType = ChangetHPType::Heal});

    const UnitSkillPartData strength{.turn = FreedSoulTurns, .EffectPer = seal->GetEffectValue2(), .EffectPer2 = 0};
    if (strength.EffectPer == 0)
        return; // a seal that was set on a foe
    for (const auto type : {UnitBuffType::AddAttackRatio, UnitBuffType::AddCriticalRatio})
        InitBuff(type, strength, ally, &calc.unit, 1, delta, calc.actions);
}

} // namespace

void TryRevival(const HPCalc& calc)
{
    using enum UnitBuffType;
    // The chain stops at the first success, so one death uses up one revival and leaves the rest
    // for later.
    if (ByPhoenixBuff(calc) || ByBuff(calc, YellowOath) || ByPhoenixPassive(calc) || ByBuff(calc, BuffPhoenix))
        return;
    if (ByPassive(calc, PassiveEffectType::Effect_YellowOath, YellowOath, Active_Effect_YellowOath) || BySealedSoul(calc))
        return;
    ByPassive(calc, PassiveEffectType::Effect_Nightmare, Nightmare, Active_Effect_Nightmare);
}

void AnswerDeath(const HPCalc& calc)
{
    BasePlayUnit& fallen = calc.unit;
    // A death that no unit has caused fires neither of these moments, Active_DieMe included. The
    // kill is counted first, so that ConditionKillCount already includes it.
    if (const auto killer = calc.change.skillUnit) {
        killer->AddSkillNeedUnitState(SkillNeedUnitState::KillCount);
        calc.Fire(*killer, Active_DieEnermyAttackMe);
        calc.Fire(fallen, Active_DieMe);
    }

    // This pass ends before the next begins, so the sealed souls of this side are free before
    // Active_Die reaches anyone.
    for (const auto& other : fallen.battle->unitScriptList) {
        if (!other->IsAllyOf(fallen))
            continue;
        calc.Fire(*other, Active_DieAlly_FirstCheck);
        if (other.Get() != &fallen)
            FreeSealedSoul(calc, *other);
    }

    // Active_Die goes to each unit on the list, the fallen one included; the moment for its side
    // follows at once, before the next unit's turn.
    for (const auto& other : fallen.battle->unitScriptList) {
        calc.Fire(*other, Active_Die);
        if (!other->IsAllyOf(fallen))
            calc.Fire(*other, Active_DieEnermy);
        else if (other.Get() != &fallen)
            calc.Fire(*other, Active_DieAlly);
    }
}
