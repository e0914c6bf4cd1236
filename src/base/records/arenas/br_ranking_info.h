#pragma once

#include "engine/core/fields.h"

// The player's own place in a ranking.
struct BRRankingInfo {
    std::int32_t Season = -1;
    std::int32_t Rank = 1;
    std::int32_t Score = 0;

    FIELDS(Season, Rank, Score)
};
