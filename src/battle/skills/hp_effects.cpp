/*
 * Works out amounts of HP from attack, HP or the user's counters, and sends them through AddHPCalc
 * as signed changes, negative for damage and positive for heals. Hits made by AttackerValueDamage
 * leave the applied amount in use.part.damage and count as an attack; those made by HurtByChance
 * do neither. AddVampire reads that field, and other effects read counters such as
 * RealTotalTargetMaxHPPerDamage, so the hit must run before the effect that feeds on it. SP goes
 * to the target, and mana to a whole team.
 */
#include "battle/skills/hp_effects.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/skills/buff_effects.h"
#include "battle/skills/part_use.h"
#include "battle/units/held_buffs.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_stats.h"

using enum SkillNeedUnitState;

namespace {

// Products with HP are taken in double precision.
float ShareOf(double hp, float share)
{
    return static_cast<float>(hp * share);
}

// With EffectPer at 0.3 and a counter of 200 this gives 60. A counter that was never raised makes
// the result zero.
float ShareOfCounter(const PartUse& use, SkillNeedUnitState counter)
{
    return use.part.EffectPer * static_cast<float>(use.user.GetSkillNeedUnitState(counter));
}

HPChange ChangeBy(const PartUse& use, float amount, ChangetHPType type)
{
    return {.amount = amount,
            .skillUnit = &use.user,
            .hpCalcType = type,
            .checkTargetMe = use.part.CheckTargetMe,
            .checkNotKillDamage = use.part.CheckNotKillDamage};
}

// Answers the amount that was applied, which is negative.
float Hurt(const PartUse& use, BasePlayUnit& target, float damage)
{
    // Callers pass damage as a positive number and the sign turns here: 50 goes in as -50.
    return AddHPCalc(target, ChangeBy(use, -damage, ChangetHPType::Damage), use.DeltaOf(target), use.actions);
}

// Each call is a new try, so one target may be hit and the next spared. The hit is not stored in
// part.damage, and RealAttackSkill does not grow here.
void HurtByChance(const PartUse& use, BasePlayUnit& target, float damage)
{
    if (use.Passes())
        Hurt(use, target, damage);
}

void Heal(const PartUse& use, BasePlayUnit& target, float heal)
{
    AddHPCalc(target, ChangeBy(use, heal, ChangetHPType::Heal), use.DeltaOf(target), use.actions);
}

// Every target overwrites part.damage, so after the loop it holds the hit on the last one only.
void DamageAll(const PartUse& use, float damage)
{
    for (const auto& target : use.targets)
        AttackerValueDamage(use, *target, damage);
}

void ChangeMana(const PartUse& use, const BasePlayUnit& unit, float mana)
{
    // A unit whose team isn't found changes no mana. The change is noted in the group's delta for
    // that team, even when it is the user's own.
    if (const auto team = unit.battle->GetBaseTeam(unit.team))
        team->ChangeMana(Truncate(mana), &use.group.GetUnitTeamTarget(*team));
}

} // namespace

void AttackerValueDamage(const PartUse& use, BasePlayUnit& target, float damage)
{
    // Stored with its minus sign, which AddVampire and TargetMaxHPPerDamage undo for themselves.
    // It must be set anew for each hit, as it is the only record of it in the part.
    use.part.damage = Hurt(use, target, damage);
    use.user.AddSkillNeedUnitState(RealAttackSkill);
}

void AttackerAPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    AttackerValueDamage(use, target, GetAttackAP(use.user) * use.part.EffectPer);
}

void AttackerMaxHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    AttackerValueDamage(use, target, ShareOf(use.user.GetMaxHP(), use.part.EffectPer));
}

// With 400 of 1000 HP left and EffectPer at 0.5, the hit is 300. At full HP it is zero, yet still
// counts as an attack.
void AttackerDamagedCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    AttackerValueDamage(use, target, ShareOf(use.user.GetMaxHP() - use.user.calcHP, use.part.EffectPer));
}

void AttackerCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    AttackerValueDamage(use, target, ShareOf(use.user.calcHP, use.part.EffectPer));
}

void TargetMaxHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    float damage = ShareOf(target.GetMaxHP(), use.part.EffectPer);
    // A cap of zero means none here. A target with 10000 HP at 0.1 would take 1000, but a user
    // with 3000 HP and EffectPer2 at 0.2 limits it to 600.
    if (use.part.EffectPer2 > 0)
        damage = std::min(damage, ShareOf(use.user.GetMaxHP(), use.part.EffectPer2));
    AttackerValueDamage(use, target, damage);
    // Must follow the hit, whose applied amount it reads. AddSkillTargetMaxHPPerDamagePerHeal
    // later heals by a share of this sum.
    use.user.AddSkillNeedUnitState(RealTotalTargetMaxHPPerDamage, Truncate(std::abs(use.part.damage)));
}

void TargetCurrentHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    // Each reading of the cap counts in the user's statistics.
    const auto cap = [&] { return GetAttackAP(use.user) * use.part.EffectPer2; };
    const float damage = ShareOf(target.GetMaxHP() - target.calcHP, use.part.EffectPer);
    // The cap is read twice when it bites and once when it doesn't, so std::min would change the
    // count. Here an EffectPer2 of zero caps the hit at zero.
    AttackerValueDamage(use, target, damage > cap() ? cap() : damage);
}

void AddSkillEraseBuffAddHPPerDamage(const PartUse& use, BasePlayUnit& target)
{
    float sum = 0;
    for (std::int32_t erased = ClearBuffCount(target, use.DeltaOf(target)); erased > 0; --erased)
        sum += ShareOf(target.GetMaxHP(), use.part.EffectPer);
    // Three erased buffs at 0.1 of 1000 HP make 300, which a user with 2000 HP and EffectPer2 at
    // 0.1 limits to 200.
    const float damage = std::min(sum, ShareOf(use.user.GetMaxHP(), use.part.EffectPer2));
    use.part.damage = -damage;
    Hurt(use, target, damage);
}

void DamageByOwnHeal(const PartUse& use)
{
    // Without the test, a user that was not healed would make hits of zero, and each would count
    // as an attack.
    if (const float damage = ShareOfCounter(use, RealHealSkill); damage > 0)
        DamageAll(use, damage);
}

void HealAndDamage(const PartUse& use)
{
    // The list is looked at first, so no chance is drawn without targets. One draw then decides
    // for the heal and all hits.
    if (use.targets.empty() || !use.Passes())
        return;
    // EffectPer is the level to heal up to. With 400 of 1000 HP and 0.6 the heal is 200, and
    // EffectPer2 at 1.5 makes each hit 300. A user already at 600 neither heals nor hits.
    const auto heal = static_cast<float>(ShareOf(use.user.GetMaxHP(), use.part.EffectPer) - use.user.calcHP);
    if (heal <= 0)
        return;
    Heal(use, use.user, heal);
    DamageAll(use, heal * use.part.EffectPer2);
}

void ReduceByOwnHP(const PartUse& use)
{
    // Taken once before the loop, so all targets face the same amount even if the user's HP
    // changes meanwhile.
    const float damage = ShareOf(use.user.calcHP, use.part.EffectPer);
    for (const auto& target : use.targets)
        HurtByChance(use, *target, damage);
}

void Sacrifice(const PartUse& use)
{
    // Fixed before the first hit. At 501 HP it is 500: with EffectPer at 0.5 each target faces
    // 250, and the user's own loss of 500 has its own try.
    const double spent = use.user.calcHP - 1;
    for (const auto& target : use.targets)
        HurtByChance(use, *target, ShareOf(spent, use.part.EffectPer));
    HurtByChance(use, use.user, static_cast<float>(spent));
}

void AddVampire(const PartUse& use, BasePlayUnit&)
{
    // The stored hit is negative, so the minus makes a heal of it: -200 with EffectPer2 at 0.25
    // heals 50.
    Heal(use, use.user, -(use.part.damage * use.part.EffectPer2));
}

void AddCriticalVampire(const PartUse& use, BasePlayUnit& target)
{
    if (target.IsSkillNeedUnitState(CriticalSuffer))
        AddVampire(use, target);
}

void AddSkillHeal(const PartUse& use, BasePlayUnit& target)
{
    Heal(use, target, GetAttackAP(use.user) * use.part.EffectPer);
}

void AddSkillHPPerHeal(const PartUse& use, BasePlayUnit& target)
{
    Heal(use, target, ShareOf(use.user.GetMaxHP(), use.part.EffectPer));
}

void AddSkillTargetMaxHPPerDamagePerHeal(const PartUse& use, BasePlayUnit& target)
{
    Heal(use, target, ShareOfCounter(use, RealTotalTargetMaxHPPerDamage));
}

void AddSkillGetDamagePerHeal(const PartUse& use, BasePlayUnit& target)
{
    Heal(use, target, ShareOfCounter(use, RealTotalDamage));
}

void AddSkillAttackUnitHPPerHeal(const PartUse& use, BasePlayUnit&)
{
    Heal(use, use.user, ShareOf(use.user.GetMaxHP(), use.part.EffectPer2));
}

void AddSkillEraseDebuffHeal(const PartUse& use, BasePlayUnit& target)
{
    // Here a count of -1 does not stand for all.
    const std::int32_t erased = use.part.count < 0 ? 0 : EraseSome(use, target, GetDebuffList(target));
    if (const float heal = ShareOf(target.GetMaxHP(), use.part.EffectPer) * static_cast<float>(erased); heal > 0)
        Heal(use, target, heal);
}

void Resurrect(const PartUse& use, BasePlayUnit& target)
{
    // Kept to see afterwards whether the heal has recorded a change. If the number has moved, a
    // second record would tell of the same rise twice.
    const std::int32_t nextChangeID = target.battle->unitCalcChangeID;
    target.isCalcDie = false;
    target.calcHP = 1;
    if (use.Passes())
        Heal(use, target, ShareOf(target.GetMaxHP(), use.part.EffectPer));
    // Without a heal, nothing has told of it yet.
    if (target.battle->unitCalcChangeID == nextChangeID)
        RecordHP(target, ChangetHPType::Heal, use.DeltaOf(target));
}

void SealSouls(const PartUse& use)
{
    // Asked once before the loop, so deaths among the targets can't switch the effect halfway.
    const bool standsAlone = !HasLivingTeamMate(use.user);
    for (const auto& target : use.targets) {
        if (standsAlone) {
            target->InitSkillNeedUnitState(SealSoulState);
            KillOutright(*target, ChangeBy(use, 0, ChangetHPType::Damage), use.DeltaOf(*target), use.actions);
        } else {
            AddSkillBuff(use, *target, UnitBuffType::SealSoul);
        }
    }
}

void AddSkillSP(const PartUse& use, BasePlayUnit& target)
{
    AddSPCalc(target, Truncate(use.part.EffectPer), use.DeltaOf(target));
}

void AddOwnMana(const PartUse& use)
{
    // The comparison is strict: a draw equal to targetPer fails.
    if (use.part.targetPer > DrawChance())
        ChangeMana(use, use.user, use.part.EffectPer);
}

// Uses EffectPer2 because in the StigmaMana row EffectPer is already the number of stacks at which
// it bursts.
void AddTargetMana(const PartUse& use, BasePlayUnit& target)
{
    ChangeMana(use, target, use.part.EffectPer2);
}
