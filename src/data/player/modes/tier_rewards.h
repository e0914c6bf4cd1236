#pragma once

#include "engine/core/ref.h"

struct ArenaTierInfo;
struct BRArenaInfo;

// What a standing in the arena or the tag arena has earned by time since the player last collected. All 0 without a tier.
struct TierRewards {
    std::int32_t count = 0;
    std::int32_t seconds = 0;      // into the running interval
    std::optional<float> progress; // the same as a share of the interval; none without a tier

    static TierRewards Of(const BRArenaInfo& standing, const Ref<const ArenaTierInfo>& tier, std::int32_t cap);
};
