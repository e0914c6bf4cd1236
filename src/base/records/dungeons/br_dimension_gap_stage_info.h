#pragma once

#include "engine/core/fields.h"

// The result of one stage of a dimension gap run.
struct BRDimensionGapStageInfo {
    std::int32_t DungeonID = -1;
    std::int32_t GoalID = -1;
    std::int32_t GoalCount = -1;
    std::int32_t TurnCount = 0;
    bool IsClear = false;
    std::int32_t ChainBlockMoveCount = 0;

    FIELDS(DungeonID, GoalID, GoalCount, TurnCount, IsClear, ChainBlockMoveCount)
};
