/*
 * Turns the time since a standing's last collection into a capped reward count and a position
 * within the running interval.
 */
#include "data/player/modes/tier_rewards.h"

#include "base/records/arenas/br_arena_info.h"
#include "content/rows/arena_rows.h"
#include "data/player/server_time.h"
#include "engine/core/date_time.h"
#include "engine/core/numbers.h"

TierRewards TierRewards::Of(const BRArenaInfo& standing, const Ref<const ArenaTierInfo>& tier, std::int32_t cap)
{
    if (!tier)
        return {};
    const auto elapsed = BMUserInfo::GetTime() - standing.tmLastRecvTime;
    const auto interval = TimeSpan::FromMinutes(tier->TimeReward_Interval).TotalSeconds();

    TierRewards rewards;
    rewards.count = std::min(cap, Saturate32(std::int64_t{standing.iRewardCount} + tier->GetRewardCount(elapsed)));
    // An interval of 10 minutes with 1500 seconds elapsed gives 600, then 300 seconds and a
    // progress of 0.5. Without a positive interval the seconds are not wrapped.
    rewards.seconds = Saturate32(interval > 0 ? elapsed.TotalSeconds() % interval : elapsed.TotalSeconds());
    rewards.progress = interval > 0 ? static_cast<float>(rewards.seconds) / static_cast<float>(interval) : 0.0f;
    return rewards;
}
