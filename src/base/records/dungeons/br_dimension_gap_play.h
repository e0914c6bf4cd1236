#pragma once

#include "engine/core/fields.h"

// The player's week in one group of the dimension gap.
struct BRDimensionGapPlay {
    std::int32_t GroupID = -1;
    std::int32_t WeeklySeason = -1;
    std::int32_t ClearStageIndex = 0;
    std::int32_t AccumulateScore = 0;

    FIELDS(GroupID, WeeklySeason, ClearStageIndex, AccumulateScore)
};
