#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;

// A run of plays of one dungeon. A repeatCount of 0 means that none is under way.
struct DungeonRepeatPlay {
    std::int32_t repeatCount = 0;
    std::int32_t playCount = 0;
    std::vector<Ref<BRResourceInfo>> rewards;
    std::int32_t winCount = 0;
    std::int32_t loseCount = 0;

    void Clear() { *this = {}; }
};

// The same for plays that are computed without being shown.
struct DungeonRepeatFastPlay {
    std::int32_t repeatCount = 0;
    std::int32_t playCount = 0;
    std::int32_t winCount = 0;
    std::int32_t partyMaxCount = 0;
    std::int32_t chainCount = 0;
    std::int32_t dieCount = 0;

    void Clear() { *this = {}; }
};
