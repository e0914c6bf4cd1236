/*
 * Turns each kind of attack effect into one call of DealAttack, differing only in the terms it
 * passes. Most of them count something, such as fallen allies, debuffs or stacks, and use the
 * number as the multiplier, so three burns make one hit of triple strength and not three hits.
 * Where buffs are erased for the count, the order of erasing and hitting decides what the formula
 * still finds on the units.
 */
#include "battle/skills/attack_effects.h"

#include "battle/skills/attack_damage.h"
#include "battle/skills/part_use.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_stats.h"

namespace {

// Well above 1, so that it outweighs a disadvantage and a good deal of resistance: at a
// disadvantage it still leaves 2.6 before the attacker's own ratio and the resistance.
constexpr float SureCriticalChance = 3;
constexpr std::size_t MostSplitTargets = 3;
constexpr float LossPerSplitTarget = 0.25f;

// A count of 0 does not skip the hit: DealAttack still makes its draws and may still count a
// critical.
void AttackTimes(const PartUse& use, BasePlayUnit& target, std::int32_t times)
{
    DealAttack(use, target, {.count = static_cast<float>(times)});
}

} // namespace

void AddSkillAttack(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {});
}

void AddSkillTrueDamageAttack(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.trueDamage = use.part.EffectPer2});
}

void AddSkillAttackCriticalRatio(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.addCriper = use.part.EffectPer2});
}

void AddSkillAttackCriticalRatioTargetLowHP(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.addCriper = target.GetFillAmountHP() <= use.part.EffectPer2 ? SureCriticalChance : 0});
}

void AddSkillAttackLoneCritical(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.addCriper = use.targets.size() == 1 ? use.part.EffectPer2 : 0});
}

void AddSkillAttackSplit(const PartUse& use, BasePlayUnit& target)
{
    const std::size_t targets = use.targets.size();
    // One target suffers the full damage, two suffer 0.5 each and three 0.25 each. With four the
    // formula would reach 0, so from there on no hit is made.
    if (targets <= MostSplitTargets)
        DealAttack(use, target, {.count = targets == 1 ? 1 : 1 - LossPerSplitTarget * static_cast<float>(targets)});
}

void AddSkillAttackPerDieAllyUnitCount(const PartUse& use, BasePlayUnit& target)
{
    AttackTimes(use, target, GetDieAllyUnitCount(use.user));
}

void AddSkillBurnCountAddDamage(const PartUse& use, BasePlayUnit& target)
{
    AttackTimes(use, target, GetBuffObjectCount(target, UnitBuffType::Burn));
}

void AddSkilDebuffAddDemage(const PartUse& use, BasePlayUnit& target)
{
    // With a count of 3, a target with five debuffs is hit for triple damage, and one with two for
    // double.
    AttackTimes(use, target, std::min(use.part.count, GetDebuffStateCount(target)));
}

void AddSkilMyDebuffCountAddDemage(const PartUse& use, BasePlayUnit& target)
{
    AttackTimes(use, target, std::min(use.part.count, GetDebuffStateCount(use.user)));
}

void AddSkillEraseBuffAddDamage(const PartUse& use, BasePlayUnit& target)
{
    // The buffs are gone before DealAttack runs, so they no longer protect the target from this
    // hit.
    AttackTimes(use, target, ClearBuffCount(target, use.DeltaOf(target)));
}

void AddSkillEraseDebuffAddDamage(const PartUse& use, BasePlayUnit& target)
{
    // The debuffs are the user's own, so their loss goes into the user's delta and not the
    // target's.
    AttackTimes(use, target, ClearDebuffCount(use.user, use.userDelta));
}

void AddSkillPoisonExplosion(const PartUse& use, BasePlayUnit& target)
{
    AttackTimes(use, target, ClearBuffCount(target, UnitBuffType::Poison, use.DeltaOf(target)));
}

void AddSkillBurnExplosion(const PartUse& use, BasePlayUnit& target)
{
    AttackTimes(use, target, ClearBuffCount(target, UnitBuffType::Burn, use.DeltaOf(target)));
}

void AddSkillLuckyCoin(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.count = GetBuffCount(use.user, UnitBuffType::StigmaLuckyCoin)});
}

void AddSkillStigmaAnger(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.count = GetBuffCount(use.user, UnitBuffType::StigmaAnger)});
}

void AddSkillStigmaBlood(const PartUse& use, BasePlayUnit& target)
{
    DealAttack(use, target, {.count = GetBuffCount(target, UnitBuffType::StigmaBlood)});
    // Cleared after the hit, since the stacks are its multiplier; clearing them first would leave
    // a count of 0.
    ClearBuffCount(target, UnitBuffType::StigmaBlood, use.DeltaOf(target));
}
