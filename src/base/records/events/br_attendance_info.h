#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// How far the player has come in the daily attendance.
struct BRAttendanceInfo {
    std::int32_t iRewardSetID = 0;
    std::int32_t iAttendanceCount = 0;
    std::int32_t iRewardCount = 0;
    DateTime tmLastAttendanceTime;

    FIELDS(iRewardSetID, iAttendanceCount, iRewardCount, tmLastAttendanceTime)
};
