#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's state in an attendance event with missions.
struct BRAttendanceMissionEvent {
    std::int32_t EventType = -1;
    std::int32_t AttendanceCount = 0;
    std::int32_t RewardCount = 0;
    DateTime tmLastAttendance;
    DateTime tmStartEvent;
    DateTime tmEndEvent;

    FIELDS(EventType, AttendanceCount, RewardCount, tmLastAttendance, tmStartEvent, tmEndEvent)
};
