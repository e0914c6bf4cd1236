#include "content/rows/battle/skill_effect_rows.h"

namespace {

template<class E> bool IsAmong(E value, std::initializer_list<E> values)
{
    return std::ranges::count(values, value) > 0;
}

} // namespace

bool UnitSkillPartData::IsAtkValue() const
{
    return conditionType == UnitSkillConditionType::CheckBuff;
}

bool UnitSkillPartData::IsAtkFloatValue() const
{
    using enum UnitSkillConditionType;
    return IsAmong(conditionType, {AttackerHPUnder, AttackerHPMoreThan});
}

bool UnitSkillPartData::IsDefenceValue() const
{
    using enum UnitSkillDefConditionType;
    return IsAmong(conditionDefType, {RollType, CheckBuff, DebuffCountLT, CheckShootCount, ElimentalType, DebuffCountMT});
}

bool UnitSkillPartData::IsDefenceFloatValue() const
{
    using enum UnitSkillDefConditionType;
    return IsAmong(conditionDefType, {DefHPUnder, DefHPMoreThan});
}

bool UnitSkillPartData::IsGroupValue() const
{
    using enum UnitSkillPartType;
    return IsAmong(type, {AbsoluteOverlapAddAttackRatio, AbsoluteOverlapAddCriticalDamage, AbsoluteOverlapAddArmorRatio,
                          AbsoluteDamageTransfer});
}

bool UnitSkillPartData::IsSkillValue2() const
{
    using enum UnitSkillPartType;
    return IsAmong(type, {TargetMaxHPPerDamage,
                          Vampire,
                          TrueDamageAttack,
                          DebuffCountAddDamageVampire,
                          LossOfSight,
                          AttackTargetCount,
                          TargetCurrentHPPerDamage,
                          CriticalRatioAttack,
                          AbsoluteOverlapAddAttackRatio,
                          AbsoluteOverlapAddCriticalDamage,
                          HealAndTargetDamage,
                          CriticalRatioAttackTargetHPRatio,
                          AbsoluteOverlapAddArmorRatio,
                          BlackOath,
                          DamageReflection,
                          ClearBuffAddHPPerDamage,
                          AbsoluteDamageTransfer,
                          LightningBall,
                          AttackOneTargetCritical,
                          AttackCriticalVampire,
                          SealSoul,
                          StigmaFlower,
                          DebuffCountAddDamage,
                          MyDebuffCountAddDamage,
                          StigmaMana});
}

void UnitSkillDataAll::SortList()
{
    SortBy(skill, [](const auto& row) { return std::tuple(row->skillID / 100, row->skillID % 10, row->skillID / 10 % 10); });
}
