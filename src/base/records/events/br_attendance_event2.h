#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's state in the attendance event that has no seasons.
struct BRAttendanceEvent2 {
    std::int32_t AttendanceCount = 0;
    std::int32_t RewardCount = 0;
    DateTime tmLastAttendance;
    DateTime tmStartEvent;
    DateTime tmEndEvent;

    FIELDS(AttendanceCount, RewardCount, tmLastAttendance, tmStartEvent, tmEndEvent)
};
