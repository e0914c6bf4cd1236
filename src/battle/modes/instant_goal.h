#pragma once

#include "base/enums/battle/instance_goal_type.h"

#include <cstdint>
#include <string>

struct InstantGoalExcel;

// The side objective of a dimension gap stage, and how far the player has come with it.
class InstantGoal {
public:
    // `storedCount` is the counter after the last attempt, or -1 before the first.
    InstantGoal(const InstantGoalExcel& row, std::int32_t storedCount);

    // False for a row whose type is none that can be counted.
    bool IsCounted() const;
    // False, and nothing changes, for an event of another type.
    bool Count(InstanceGoalType event);

    // The `GoalCount` of the end request.
    std::int32_t ReportedCount() const;
    std::string Description() const;

private:
    InstanceGoalType type;
    std::int32_t value, descID;
    std::int32_t count;
};
