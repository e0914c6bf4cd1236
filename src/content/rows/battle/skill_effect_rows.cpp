/*
 * Answers a question about a skill effect's condition and puts the skill table in order.
 */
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

void UnitSkillDataAll::SortList()
{
    // The last digit counts before the tens digit: 1021 gives (10, 1, 2) and so precedes 1012,
    // which gives (10, 2, 1).
    SortBy(skill, [](const auto& row) { return std::tuple(row->skillID / 100, row->skillID % 10, row->skillID / 10 % 10); });
}
