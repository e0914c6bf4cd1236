/*
 * Computes one hit from attacker to target and hands the result on. DealAttack makes a raw
 * negative damage from the attack value, draws for element, block and critical hit, and multiplies
 * the raw damage by factors that the helpers work out from abilities, passives and buffs. Besides
 * the damage, a hit leaves traces in the units' SkillNeedUnitState counters, which later effects
 * of the same skill read. Buffs that last for a number of uses are spent here too, while the
 * factors are gathered.
 */
#include "battle/skills/attack_damage.h"

#include "battle/skills/hp_effects.h"
#include "battle/skills/part_use.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_elements.h"
#include "battle/units/unit_stats.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"

// All of it is computed in single precision, and the brackets matter. Damage is negative.

namespace {

using enum PassiveEffectType;
using enum SkillNeedUnitState;

// Above this level the armour divisor in ArmorShare stops growing.
constexpr std::int32_t MaxArmorLevel = 150;
constexpr float MaxArmorShare = 0.95f;
constexpr float TrueDamageWeight = 0.7f;
constexpr float CriticalOfAdvantage = 0.2f;
constexpr float CriticalOfDisadvantage = -0.4f;
constexpr float BlockOfDisadvantage = 0.5f;
constexpr float StoredBonusScale = 1'000'000;
constexpr std::int32_t BlockText = 9433;

// The passives against damages over time are listed in this order.
constexpr UnitBuffType DotDamages[] = {UnitBuffType::Burn, UnitBuffType::Bleeding, UnitBuffType::Poison, UnitBuffType::DotDamage};

// Enumerators for roles, elements and damages over time stand in runs.
template<class E> E After(E first, std::int32_t steps)
{
    return static_cast<E>(ToInt(first) + steps);
}

// Adds the holder's passives against the damages over time that the opponent suffers.
void AddForDotDamages(float& sum, PassiveEffectType first, const BasePlayUnit& holder, const BasePlayUnit& opponent,
                      const BasePlayUnit& target)
{
    std::int32_t place = 0;
    for (const auto type : DotDamages) {
        // The place moves on even when the opponent lacks the buff, so type and passive stay in
        // step: Poison, third in the list, goes with first + 2.
        const auto effect = After(first, place++);
        if (ContainsBuff(opponent, type))
            sum += GetPassivePer(holder, effect, &target);
    }
}

// The same against the opponent's elements.
void AddForElements(float& sum, PassiveEffectType first, const BasePlayUnit& holder, const BasePlayUnit& opponent,
                    const BasePlayUnit& target)
{
    // The passives must stand in the order of ElementType, as the element's number is the step
    // from the first one. An opponent that shows several elements adds a passive for each.
    for (std::int32_t element = 0; element <= ToInt(ElementType::Dark); ++element)
        if (!holder.passives.empty() && ShowsElement(opponent, static_cast<ElementType>(element), &holder))
            sum += GetPassivePer(holder, After(first, element), &target);
}

// Starts from 1 because the result is a factor: passives worth 0.1 and 0.2 give 1.3. The attacker
// holds the passives here, and the target's buffs and elements decide which of them count.
float GetPassiveAddDamage(const BasePlayUnit& attacker, const BasePlayUnit& target)
{
    float factor = 1;
    AddForDotDamages(factor, DamageAdd_TargetBurn, attacker, target, target);
    // This one counts against every target too; the tables are balanced for that.
    factor += GetPassivePer(attacker, DamageAdd_TargetDotDamage, &target);
    AddForElements(factor, Effect_AddDamage_None, attacker, target, target);
    return target.isBoss ? factor + GetPassivePer(attacker, Effect_AddDamage_Boss, &target) : factor;
}

// The mirror of GetPassiveAddDamage: the target holds the passives and the attacker's state
// decides. It starts from 0, as ReducedShare adds it to another share.
float GetPassiveDefDamage(const BasePlayUnit& attacker, const BasePlayUnit& target)
{
    float share = 0;
    AddForDotDamages(share, DeffenceAdd_TargetBurn, target, attacker, target);
    AddForElements(share, Effect_DamageReduction_None, target, attacker, target);
    return share;
}

// What a block leaves of the damage; 1 when there is none.
float DrawBlock(const BasePlayUnit& attacker, const BasePlayUnit& target, float bonus)
{
    // A bonus of 0.5 for a disadvantage, a block of 0.1 and a precision of 0.2 give a chance of
    // 0.4. Without the bonus the chance would be -0.1, and precision would rule out the block.
    const float chance = bonus + GetBlock(target) - GetPrecision(attacker);
    if (!(DrawFineChance() < chance))
        return 1;
    target.OnNotice.Publish({.stringID = BlockText, .colorType = BuffSkillColorType::Green});
    return 1 - GetBlockEffect(target);
}

// An added effect is critical when an earlier hit of the skill was.
bool DrawCritical(const PartUse& use, const BasePlayUnit& target, float addCriper, float bonus)
{
    BasePlayUnit& attacker = use.user;
    // This returns before the buff below, so an added effect neither draws nor spends a
    // CountCriticalAttack.
    if (use.part.CheckAddEffect)
        return attacker.IsSkillNeedUnitState(CriticalCount) && !attacker.isNoCritical;

    const float resistance =
        GetPassivePer(target, Effect_Elimental, &target) + GetPassivePer(target, StatAdd_CriticalImmune, &target);
    // The buff is spent by the attempt, whether or not the hit turns out critical.
    if (const auto buff = GetBuff(attacker, UnitBuffType::CountCriticalAttack)) {
        addCriper += buff->GetEffectValue();
        UseBuff(attacker, *buff, use.userDelta);
    }
    const float chance = addCriper + (bonus + GetCriticalRatio(attacker)) - resistance;
    return DrawFineChance() < chance && !attacker.isNoCritical;
}

// For the target's role, for a boss, a hero, and a beaten element.
float KindFactor(const BasePlayUnit& attacker, const BasePlayUnit& target, bool hasAdvantage)
{
    using enum EUnitAbilityType;
    // The parts are added, not multiplied: a role bonus of 0.2, less a passive of 0.1, with a boss
    // bonus of 0.3 gives 1.4. A role outside the known run leaves the 1, since After would step
    // past the matching enumerators.
    float factor = 1;
    if (const std::int32_t role = ToInt(target.roleType); role >= 0 && role <= ToInt(EUnitRoleplayType::RoleplayType5))
        factor = (GetRatioAbility(attacker, After(TargetAP_Ratio_RoleplayType0, role)) + 1) -
                 GetPassivePer(target, After(DeffenceAdd_TargetAP_Ratio_RoleplayType0, role), &target);
    if (target.isBoss)
        factor += GetRatioAbility(attacker, TargetAP_Ratio_Boss);
    if (target.isHero)
        factor += GetRatioAbility(attacker, TargetAP_Ratio_Hero);
    if (hasAdvantage)
        factor += GetRatioAbility(attacker, TargetAP_Ratio_Entimental);
    return factor;
}

// One use of a CountAddSkillDamage buff serves all hits of the step.
float TakeStoredBonus(const PartUse& use)
{
    // The first hit stores the buff's value in the counter and spends the buff; later hits find
    // the counter set and only read it. The counter holds whole numbers, so the value is scaled by
    // a million: 0.25 is stored as 250000 and read back as 0.25.
    BasePlayUnit& attacker = use.user;
    const auto buff = GetBuff(attacker, UnitBuffType::CountAddSkillDamage);
    if (buff && !attacker.IsSkillNeedUnitState(RealCountAddSkillDamage)) {
        attacker.AddSkillNeedUnitState(RealCountAddSkillDamage, Truncate(buff->GetEffectValue() * StoredBonusScale));
        UseBuff(attacker, *buff, use.userDelta);
    }
    return static_cast<float>(attacker.GetSkillNeedUnitState(RealCountAddSkillDamage)) / StoredBonusScale;
}

float ArmorShare(const BasePlayUnit& attacker, const BasePlayUnit& target)
{
    // Armour break scales the share down before the cap: a break of 0.2 and an armour ratio of 0.5
    // give 0.4. The cap lets at least 5 % through, however much armour the target has.
    const auto level = static_cast<float>(std::min(attacker.unitInfo->Level, MaxArmorLevel));
    return std::min(MaxArmorShare,
                    (1 - GetArmorBreak(attacker)) * (GetArmor(target) / (BMUnit::GetArmorR1 + level * BMUnit::GetArmorR2)));
}

float ReducedShare(const BasePlayUnit& attacker, const BasePlayUnit& target)
{
    // The limit is applied to the sum of passives and reduction, not to either alone.
    const float sum = GetPassiveDefDamage(attacker, target) + GetAttackDamageReduction(target, &attacker);
    return static_cast<float>(BMUnit::CheckAbilltyMaxValue(EUnitAbilityType::DamageReduction, sum));
}

} // namespace

void DealAttack(const PartUse& use, BasePlayUnit& target, AttackTerms terms)
{
    BasePlayUnit& attacker = use.user;
    const float attack = GetAttackAP(attacker, &target);
    const float skillDamage = GetSkillDamage(attacker) + 1;
    // With an attack of 1000, a skill damage factor of 1.2 and an EffectPer of 0.5 this is -600.
    // The part keeps it only until the final damage replaces it below.
    const float raw = use.part.damage = -(use.part.EffectPer * (attack * skillDamage));
    PlayLog::Line(attacker, "AddSkillAttack, attackUnit :{}, target : {}, damage0 : {}", attacker, target, raw);

    // The element must be drawn first, as its sign shifts the chances of both the block and the
    // critical hit: above 0 is an advantage, below 0 a disadvantage.
    const std::int32_t element = DrawAdvantage(attacker, target);
    const float block = DrawBlock(attacker, target, element < 0 ? BlockOfDisadvantage : 0);
    const bool isCritical = DrawCritical(use, target, terms.addCriper,
                                         element > 0   ? CriticalOfAdvantage
                                         : element < 0 ? CriticalOfDisadvantage
                                                       : 0);

    // Critical damage counts twice: a base of 0.5 and a critical damage of 0.2 give 1.9.
    const float critical = isCritical ? (GetCriticalBaseDamage(attacker) + 1) + 2 * GetCriticalDamage(attacker) : 1;
    const float kind = KindFactor(attacker, target, element > 0);
    const float passive = GetPassiveAddDamage(attacker, target) + TakeStoredBonus(use);
    // True damage is added beside what armour lets through, so it works at any armour: an armour
    // share of 0.4 and a true damage of 1 give 0.7 + 0.6 = 1.3.
    const float pastArmor = TrueDamageWeight * terms.trueDamage + (1 - ArmorShare(attacker, target));
    const float pastReduction = 1 - ReducedShare(attacker, target);
    // Taken from the raw damage and added outside the product, so block, count, armour and
    // critical do not change it.
    const float ofElement = element > 0 ? raw * GetRatioAbility(attacker, EUnitAbilityType::TargetAP_Damage_Entimental) : 0;
    // A raw -600 with 0.6 past armour, 0.9 past reduction, a critical factor of 1.9 and a kind
    // factor of 1.4, the rest being 1, gives about -862.
    const float damage = use.part.damage =
        ofElement + passive * (kind * (critical * (pastArmor * ((block * raw) * terms.count) * pastReduction)));
    if (PlayLog::IsSkillTest(attacker))
        PlayLog::Line(attacker,
                      "skilltest - {} GetAttackAP : {} * GetSkillDamage : {} * EffectPer : {} * block : {} * _count : {}"
                      " * ((1 - armorR) + (0.7f * _trueDamage)) : {} * DamageReduction : {} * critical : {}"
                      " * roltypeAddDamage : {} * passiveAddDamage : {} + targetAP_Damage_Entimental : {} = damage : {}",
                      attacker, attack, skillDamage, use.part.EffectPer, block, terms.count, pastArmor, pastReduction, critical,
                      kind, passive, ofElement, damage);

    // Added effects are left out, since they take their critical from CriticalCount and would
    // otherwise count the same one again.
    if (isCritical && !use.part.CheckAddEffect) {
        attacker.AddSkillNeedUnitState(CriticalCount);
        attacker.AddSkillNeedUnitState(RealTotalCritical);
        target.AddSkillNeedUnitState(CriticalSuffer);
    }
    // The sign turns here: the formula works with negative damage, and this call takes the amount
    // as positive.
    AttackerValueDamage(use, target, -damage);
    use.DeltaOf(target).critical = isCritical;
}
