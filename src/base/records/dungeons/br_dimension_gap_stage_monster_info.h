#pragma once

#include "engine/core/fields.h"

// What a monster of a dimension gap stage has left.
struct BRDimensionGapStageMonsterInfo {
    std::int32_t DungeonID = -1;
    std::int32_t Index = -1;
    std::int32_t HP = 0;

    FIELDS(DungeonID, Index, HP)
};
