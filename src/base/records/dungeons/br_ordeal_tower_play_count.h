#pragma once

#include "engine/core/fields.h"

// How often one group of the ordeal tower was played in one day.
struct BROrdealTowerPlayCount {
    std::int32_t GroupID = -1;
    std::int32_t DailySeason = -1;
    std::int32_t PlayCount = 0;

    FIELDS(GroupID, DailySeason, PlayCount)
};
