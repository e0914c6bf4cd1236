#pragma once

#include "engine/core/fields.h"

// What a hero has left in a dimension gap run.
struct BRDimensionGapUnitInfo {
    std::int64_t UnitUID = -1;
    std::int32_t HP = 0;
    std::int32_t SP = 0;

    FIELDS(UnitUID, HP, SP)
};
