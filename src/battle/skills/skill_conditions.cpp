/*
 * Decides whether an effect may run, by its condition on the user, and which targets it applies
 * to, by its condition on each. The user's condition reads counters, HP and buffs of the user
 * alone, so the counters must have been raised before it is asked. The target's condition compares
 * the target with a value of the part or with the user. A type without a case fails.
 */
#include "battle/skills/skill_conditions.h"

#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_elements.h"
#include "battle/units/unit_stats.h"
#include "content/rows/battle/skill_effect_rows.h"

namespace {

constexpr float HalfHP = 0.5f;

} // namespace

bool CheckUnitSkillAtkCondition(const BasePlayUnit& user, const UnitSkillPartData& part)
{
    // Any count above zero will do: one critical hit satisfies Critical as well as five.
    const auto has = [&](SkillNeedUnitState state) { return user.GetSkillNeedUnitState(state) > 0; };
    using enum UnitSkillConditionType;
    switch (part.conditionType) {
    case None: return true;
    case Critical: return has(SkillNeedUnitState::CriticalCount);
    case Die: return has(SkillNeedUnitState::KillUnit);
    case DieNone: return !has(SkillNeedUnitState::KillUnit);
    case BurnStateTargetAttack: return has(SkillNeedUnitState::BurnStateTargetAttack);
    case SturnStateTargetAttack: return has(SkillNeedUnitState::SturnStateTargetAttack);
    case AttackerHPUnder50: return user.GetFillAmountHP() < HalfHP;
    // Exactly half belongs here, so one of the two 50 conditions holds at any share of HP.
    case AttackerHPMoreThan50: return user.GetFillAmountHP() >= HalfHP;
    case AttackerHPUnder: return user.GetFillAmountHP() < part.atkConditionFloatValue;
    // Both free limits are strict: at exactly atkConditionFloatValue, neither this nor
    // AttackerHPUnder holds.
    case AttackerHPMoreThan: return user.GetFillAmountHP() > part.atkConditionFloatValue;
    case CheckBuff: return ContainsBuff(user, static_cast<UnitBuffType>(part.atkConditionValue));
    case DebuffCountLT: return GetDebuffStateCount(user) < part.atkConditionValue;
    case DebuffCountMT: return GetDebuffStateCount(user) > part.atkConditionValue;
    }
    return false;
}

bool CheckUnitSkillDefCondition(BasePlayUnit& target, const UnitSkillPartData& part, BasePlayUnit& user)
{
    // One number with several meanings: a role, a buff, an element or a limit for a count,
    // depending on the condition.
    const std::int32_t value = part.defConditionValue;
    using enum UnitSkillDefConditionType;
    switch (part.conditionDefType) {
    case None: return true;
    case RollType: return ToInt(target.roleType) == value;
    case IsBoss: return target.isBoss;
    case IsNotBoss: return !target.isBoss;
    case IsHero: return target.isHero;
    case CheckBuff: return ContainsBuff(target, static_cast<UnitBuffType>(value));
    case ContainBuff: return GetBuffStateCount(target) > 0;
    case NotContainBuff: return GetBuffStateCount(target) == 0;
    case Debuff: return GetDebuffStateCount(target) > 0;
    case DebuffCountLT: return GetDebuffStateCount(target) < value;
    // With a value of 2, one debuff meets DebuffCountLT, three meet this, and two meet neither.
    case DebuffCountMT: return GetDebuffStateCount(target) > value;
    // Equality counts on both sides, so a target with the user's HP meets the high and the low
    // condition alike.
    case CompareHighCurrentHP: return target.calcHP >= user.calcHP;
    case CompareLowCurrentHP: return target.calcHP <= user.calcHP;
    case CompareHighMaxHP: return target.GetMaxHP() >= user.GetMaxHP();
    case CompareLowMaxHP: return target.GetMaxHP() <= user.GetMaxHP();
    case CompareHighAP: return GetAttackAP(target) >= GetAttackAP(user);
    case DefHPUnder: return target.GetFillAmountHP() <= part.defConditionFloatValue;
    case DefHPMoreThan: return target.GetFillAmountHP() >= part.defConditionFloatValue;
    case CheckShootCount: return target.GetSkillNeedUnitState(SkillNeedUnitState::ShootCountTurn) < value;
    case ElimentalType: return ShowsElement(target, static_cast<ElementType>(value), &user);
    // It is the target who loses or wins.
    case ElementLose: return DrawAdvantage(user, target) == 1;
    // The answer is seen from the user: 1 is an advantage over the target, -1 the reverse. Each
    // case draws once.
    case ElementDrow: return DrawAdvantage(user, target) == 0;
    case ElementWin: return DrawAdvantage(user, target) == -1;
    }
    return false;
}
