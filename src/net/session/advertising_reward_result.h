#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

#include <vector>

// The game server's answer to asking for an advertisement's reward.
struct AdvertisingRewardResult {
    std::int32_t iError = 0;
    std::vector<Ref<BRResourceInfo>> rewardList; // empty on a refusal
};
