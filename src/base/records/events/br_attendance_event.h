#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's state in an attendance event that has seasons.
struct BRAttendanceEvent {
    std::int32_t AttendanceCount = 0;
    std::int32_t RewardCount = 0;
    DateTime tmLastAttendance;
    DateTime tmStartEvent;
    DateTime tmEndEvent;
    std::int32_t Season = -1;
    std::int32_t EventType = 0;

    FIELDS(AttendanceCount, RewardCount, tmLastAttendance, tmStartEvent, tmEndEvent, Season, EventType)
};
