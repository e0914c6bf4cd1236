#pragma once

#include "engine/core/fields.h"

// One reward step of an action event.
struct BRActionEventRewardState {
    std::int32_t EventUID = -1;
    std::int32_t PointType = -1;
    std::int32_t PointValue = -1; // the points needed
    std::int32_t RecvReward = 0;  // 1 once taken

    FIELDS(EventUID, PointType, PointValue, RecvReward)
};
