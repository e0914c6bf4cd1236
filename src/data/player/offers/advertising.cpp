/*
 * Stores advertising rewards by type, a later record replacing the earlier one, and counts those
 * of the current day.
 */
#include "data/player/offers/advertising.h"

#include "base/enums/modes/season_type.h"
#include "base/records/account/br_advertising_reward.h"
#include "base/records/account/br_season_value.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"

namespace BMUserInfo {

void AddAdvertisingReward(const std::vector<Ref<BRAdvertisingReward>>& rewards)
{
    for (const auto& reward : rewards)
        State().dicAdvertisingReward.Set(reward->AdvertisingType, reward);
}

Ref<BRAdvertisingReward> GetUserAdvertisingRewardInfo(std::int32_t type)
{
    return State().dicAdvertisingReward.Get(type);
}

std::int32_t GetUserAdvertisingRewardCount(std::int32_t type)
{
    const auto reward = GetUserAdvertisingRewardInfo(type);
    const auto today = GetBRSeasonValue(SeasonType::Daily);
    // With today's value at 12, a record of season 11 counts as 0 and one of season 12 gives its
    // RewardCount. Without a daily value the stored count stands.
    return reward && (!today || reward->Season >= today->iSeasonValue) ? reward->RewardCount : 0;
}

} // namespace BMUserInfo
