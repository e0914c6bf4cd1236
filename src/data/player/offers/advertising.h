#pragma once

#include "engine/core/ref.h"

struct BRAdvertisingReward;

namespace BMUserInfo {

void AddAdvertisingReward(const std::vector<Ref<BRAdvertisingReward>>& rewards);
Ref<BRAdvertisingReward> GetUserAdvertisingRewardInfo(std::int32_t type);
// Rewards of that type taken today.
std::int32_t GetUserAdvertisingRewardCount(std::int32_t type);

} // namespace BMUserInfo
