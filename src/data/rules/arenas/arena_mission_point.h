#pragma once

#include "engine/core/fields.h"

// The mission points for a fight against an opponent of one match group.
struct ArenaMissionPoint {
    std::int32_t contentsID = 0;
    std::int32_t groupID = 0;
    std::int32_t winPoint = 0;
    std::int32_t losePoint = 0;

    FIELDS(contentsID, groupID, winPoint, losePoint)
};
