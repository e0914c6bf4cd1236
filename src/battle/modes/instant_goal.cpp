/*
 * Keeps one counter whose direction depends on the goal's type: the chain goal and the turn goal
 * count down, the others count up.
 */
#include "battle/modes/instant_goal.h"

#include "content/rows/dimension_gap_rows.h"
#include "content/texts/bm_string.h"

using enum InstanceGoalType;

InstantGoal::InstantGoal(const InstantGoalExcel& row, std::int32_t storedCount)
    : type(static_cast<InstanceGoalType>(row.InstantType)), value(row.InstantValue), descID(row.DescID), count(storedCount)
{
    // Only -1 asks for a starting value, so a stored 0 stays 0. A turn goal with value 10 starts
    // at 10, a chain goal at 1, any other at 0.
    if (storedCount == -1)
        count = type == OnlyChain1 ? 1 : type == CountTurn ? value : 0;
}

bool InstantGoal::IsCounted() const
{
    // This relies on the order of the enum: a countable type must stand between these two.
    return type >= OnlyChain1 && type <= CountTurn;
}

bool InstantGoal::Count(InstanceGoalType event)
{
    if (event != type)
        return false;
    // The chain goal stops at 0 however often its event comes, whereas a turn goal may fall below
    // 0.
    if (type == OnlyChain1)
        count = std::max(count - 1, 0);
    else
        count += type == CountTurn ? -1 : 1;
    return true;
}

std::int32_t InstantGoal::ReportedCount() const
{
    switch (type) {
    case CountUnitDie: return value - count;
    case CountTurn: return value + count;
    default: return count;
    }
}

std::string InstantGoal::Description() const
{
    // A turn goal can have a negative count, so the text shows 0 instead. The chain goal's text is
    // fetched without numbers.
    return type == OnlyChain1 ? BMString::GetString(descID) : BMString::GetString(descID, std::max(count, 0), value);
}
