#pragma once

#include "engine/core/fields.h"

// The rewards taken in one day from one group of world raids.
struct BRWorldRaidDailyReward {
    std::int32_t GropuID = -1;
    std::int32_t RewardCount = -1;
    std::int32_t Season = -1;

    FIELDS(GropuID, RewardCount, Season)
};
