/*
 * Computes a unit's battle stats afresh on each call. GetTotalPassiveAbility applies the passives
 * of unit and team to the base ability; getters for buffed stats then add and subtract buffs, and
 * Capped limits the sum again. For attack and armor, buffs form a multiplier and fixed points
 * follow it; elsewhere they are added straight to the stat. GetAttackCCImmune and
 * GetAttackDamageReduction also weigh in the attacker and floor the result at 0.
 */
#include "battle/units/unit_stats.h"

#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/unit_elements.h"
#include "data/rules/heroes/abilities.h"

using Ability = EUnitAbilityType;
using enum UnitBuffType;

namespace {

// What a unit gains while it forgets itself.
constexpr double SelfForgetSpeed = 50;
constexpr double SelfForgetCriticalRatio = 0.3;
constexpr float SelfForgetAttackRatio = 0.3f;

// What the attacker's element does to the target's resistance to debuffs.
constexpr float ImmuneAgainstAdvantage = 0.2f;
constexpr float ImmuneAgainstDisadvantage = -0.4f;

// Stats are summed in double precision.
double Buffs(const BasePlayUnit& unit, UnitBuffType type)
{
    return GetBuffEffectPer(unit, type);
}

float Capped(Ability type, double value)
{
    return static_cast<float>(BMUnit::CheckAbilltyMaxValue(type, value));
}

// A stat that one type of buff raises and another lowers.
float Buffed(const BasePlayUnit& unit, Ability type, UnitBuffType add, UnitBuffType del)
{
    // The buffs count as points and do not scale the stat: 0.2 with a raising buff of 0.1 gives
    // 0.3, not 0.22.
    return Capped(type, GetTotalPassiveAbility(unit, type) + Buffs(unit, add) - Buffs(unit, del));
}

float AttackRatio(const BasePlayUnit& unit)
{
    // Everything is added to a base of 1 and not multiplied: buffs of +0.5 and -0.2 give 1.3, and
    // AbsoluteTurnSelfForget makes that 1.6.
    float ratio = (GetBuffEffectPer(unit, AddAttackRatio) - GetBuffEffectPer(unit, DelAttackRatio) + 1);
    ratio += GetBuffEffectPer(unit, StigmaHunter);
    if (ContainsBuff(unit, AbsoluteTurnSelfForget))
        ratio += SelfForgetAttackRatio;
    for (const auto type : {AbsoluteOverlapAddAttackRatio, BlackOath, LightningBall})
        ratio += GetBuffEffectPer(unit, type);
    // StigmaNightmare adds nothing to attack until the unit also holds Nightmare.
    if (ContainsBuff(unit, Nightmare))
        ratio += GetBuffEffectPer(unit, StigmaNightmare);
    return ratio;
}

} // namespace

double GetTotalPassiveAbility(const BasePlayUnit& unit, Ability type, const BasePlayUnit* target)
{
    const auto passives = [&](EUnitAbilityAddType way) {
        const PassiveEffectType effect = BMUnit::GetAbilityPassiveType(type, way);
        const double own = GetPassivePer(unit, effect, target);
        // The team's passives are asked on behalf of this unit but without the target, so only the
        // unit's own passives can depend on it.
        return unit.teamInfo ? own + unit.teamInfo->GetPassivePer(&unit, effect, UnitPassiveCheckTime::Passive_All) : own;
    };
    using enum EUnitAbilityAddType;
    const double addFix = passives(AddFixPoint);
    const double addRatio = passives(AddRatio);
    const double delFix = passives(DelFixPoint);
    const double delRatio = passives(DelRatio);
    // The two ratios multiply, so +0.2 and -0.2 leave 0.96 and not 1. Fixed points come after and
    // are not scaled: a base of 1000 with ratios +0.2 and -0.1 and points +50 and -20 gives 0.9 *
    // 1200 + 30 = 1110.
    return BMUnit::CheckAbilltyMaxValue(type,
                                        (1 - delRatio) * ((addRatio + 1) * unit.baseAbility[ToInt(type)]) + addFix - delFix);
}

float GetAttackAP(BasePlayUnit& unit, const BasePlayUnit* target)
{
    const float ratio = AttackRatio(unit);
    const auto ofMaxHP = static_cast<float>(unit.GetMaxHP() * GetPassivePer(unit, PassiveEffectType::StatAdd_AP_Ratio_HPPer));
    const float fixed = (GetBuffEffectPer(unit, AddFixAttackPoint) + GetBuffEffectPer(unit, AddFixAttackPointMaxHPPer)) + ofMaxHP;
    ++unit.dealmeta.atkCnt;
    // Only the ability is scaled. With 1000 AP, a ratio of 1.3, 100 fixed points and 50 taken off,
    // the result is 1350 before the limit.
    return Capped(Ability::AP,
                  GetTotalPassiveAbility(unit, Ability::AP, target) * ratio + fixed - Buffs(unit, DelFixAttackPoint));
}

float GetArmor(const BasePlayUnit& unit)
{
    const double passive = GetPassivePer(unit, PassiveEffectType::StatAdd_NotDuplication_DefAdd);
    // All ratios share one sum around 1: +0.3, -0.1, an overlap of 0.1 and a passive of 0.1 give
    // 1.4, which turns 500 armor into 700 before fixed points.
    const double ratio =
        Buffs(unit, AddArmorRatio) - Buffs(unit, DelArmorRatio) + (Buffs(unit, AbsoluteOverlapAddArmorRatio) + 1 + passive);
    return Capped(Ability::Armor, GetTotalPassiveAbility(unit, Ability::Armor) * ratio + Buffs(unit, AddFixArmorPoint) -
                                      Buffs(unit, DelFixArmorPoint));
}

float GetSpeed(const BasePlayUnit& unit)
{
    // These are speed points, not a ratio: 1 as a rule, 51 under AbsoluteTurnSelfForget.
    const double bonus = ContainsBuff(unit, AbsoluteTurnSelfForget) ? SelfForgetSpeed + 1 : 1;
    return Capped(Ability::SPEED,
                  GetTotalPassiveAbility(unit, Ability::SPEED) + bonus + Buffs(unit, AddFixSpeed) - Buffs(unit, DelFixSpeed));
}

float GetCriticalRatio(const BasePlayUnit& unit)
{
    // The same StigmaHunter value also feeds AttackRatio, so changing the buff moves both stats.
    const double bonus = Buffs(unit, StigmaHunter) + (ContainsBuff(unit, AbsoluteTurnSelfForget) ? SelfForgetCriticalRatio : 0);
    return Capped(Ability::CriticalRatio, GetTotalPassiveAbility(unit, Ability::CriticalRatio) + Buffs(unit, AddCriticalRatio) +
                                              bonus - Buffs(unit, DelCriticalRatio));
}

float GetCriticalBaseDamage(const BasePlayUnit& unit)
{
    // Read straight from the base, so passives and buffs held now do not change it here.
    return static_cast<float>(unit.baseAbility[ToInt(Ability::CriticalBaseDamage)]);
}

float GetCriticalDamage(const BasePlayUnit& unit)
{
    const double bonus = Buffs(unit, AddCriticalDamage) + Buffs(unit, AbsoluteOverlapAddCriticalDamage);
    return Capped(Ability::CriticalDamage,
                  GetTotalPassiveAbility(unit, Ability::CriticalDamage) + bonus - Buffs(unit, DelCriticalDamage));
}

float GetCCImmunePrecision(const BasePlayUnit& unit)
{
    // BlackOath carries two values: one raises the attack ratio in AttackRatio, the second raises
    // this stat.
    const double bonus = Buffs(unit, AddCCImmunePrecision) + GetBuffEffectPer2(unit, BlackOath);
    return Capped(Ability::CCImmunePrecision,
                  GetTotalPassiveAbility(unit, Ability::CCImmunePrecision) + bonus - Buffs(unit, DelCCImmunePrecision));
}

float GetDamageReduction(const BasePlayUnit& unit)
{
    const double bonus = Buffs(unit, AddDamageReduction) + Buffs(unit, AbsorptionAddDamageReduction) + Buffs(unit, Zombie);
    return Capped(Ability::DamageReduction,
                  bonus + GetTotalPassiveAbility(unit, Ability::DamageReduction) - Buffs(unit, DelDamageReduction));
}

float GetSkillDamage(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::SkillDamage, AddSkillDamage, DelSkillDamage);
}

float GetPrecision(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::Precision, AddPrecisionRatio, DelPrecisionRatio);
}

float GetBlock(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::Block, AddBlockRatio, DelBlockRatio);
}

float GetCCImmune(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::CCImmune, AddCCImmune, DelCCImmune);
}

float GetCountAttack(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::CountAttack, AddCounterAttackRatio, DelCounterAttackRatio);
}

float GetBlockCountAttack(const BasePlayUnit& unit)
{
    return Buffed(unit, Ability::BlockCountAttack, AddBlockCountAttackRatio, DelBlockCountAttackRatio);
}

float GetBlockEffect(const BasePlayUnit& unit)
{
    // No buff enters here, and GetTotalPassiveAbility has already applied the limit, so Capped is
    // not needed.
    return static_cast<float>(GetTotalPassiveAbility(unit, Ability::BlockEffect));
}

float GetArmorBreak(const BasePlayUnit& unit)
{
    return static_cast<float>(GetTotalPassiveAbility(unit, Ability::ArmorBreak));
}

float GetRatioAbility(const BasePlayUnit& unit, Ability type)
{
    return static_cast<float>(GetTotalPassiveAbility(unit, type));
}

float GetAttackCCImmune(const BasePlayUnit& unit, const BasePlayUnit* atkUnit)
{
    if (!atkUnit)
        return std::max(0.0f, GetCCImmune(unit));
    const float ignored = GetBuffEffectPer(*atkUnit, TickBuffIgnoreDDReduction);
    // Uses the plain element check and not DrawAdvantage, so an advantage that a passive grants by
    // chance does not count here and no draw is spent.
    const std::int32_t advantage = CheckCounterElimental(*atkUnit, unit);
    const float element = advantage == 1 ? ImmuneAgainstAdvantage : advantage == -1 ? ImmuneAgainstDisadvantage : 0;
    // The floor comes last, after both corrections: an immunity of 0.3 with 0.5 ignored and no
    // element effect ends at 0, not -0.2.
    return std::max(0.0f, element + (GetCCImmune(unit) - ignored));
}

float GetAttackDamageReduction(const BasePlayUnit& unit, const BasePlayUnit* atkUnit)
{
    const float ignored = atkUnit ? GetBuffEffectPer(*atkUnit, TickBuffIgnoreDDReduction) : 0;
    return std::max(0.0f, GetDamageReduction(unit) - ignored);
}

std::int32_t GetDieAllyUnitCount(const BasePlayUnit& unit)
{
    return unit.battle ? unit.battle->GetDieTeamUnitCount(unit.team) : 0;
}

bool HasLivingTeamMate(const BasePlayUnit& unit)
{
    // Needs a battle, unlike GetDieAllyUnitCount. The unit itself is told apart by its position,
    // so a team mate sharing that position would not be seen.
    return std::ranges::any_of(unit.battle->unitScriptList, [&](const auto& other) {
        return other->team == unit.team && other->position != unit.position && !other->IsDie();
    });
}
