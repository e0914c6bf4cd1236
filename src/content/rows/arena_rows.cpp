/*
 * Turns the flat cost and reward columns of arena rows into resource objects, each from two type
 * columns and one amount. GetReward and GetRewardCount share the time reward's amount column, so
 * the count is in units of the resource that GetReward returns.
 */
#include "content/rows/arena_rows.h"

#include "content/rows/resource_columns.h"
#include "engine/core/numbers.h"

namespace {

constexpr double SecondsPerMinute = 60;

} // namespace

Ref<BRResourceInfo> ArenaTierInfo::GetDailyFirstWinReward() const
{
    return ResourceOf(RewardFirst_ResourceType1, RewardFirst_ResourceType2, RewardFirst_ResourceVal1);
}

std::vector<Ref<BRResourceInfo>> ArenaTierInfo::GetReward() const
{
    return FilledResources({ResourceOf(TimeReward_ResourceType1, TimeReward_ResourceType2, TimeReward_ResourceVal1)});
}

std::int32_t ArenaTierInfo::GetRewardCount(TimeSpan rewardTime) const
{
    // An interval of zero or less earns nothing, and must not reach the division below.
    if (TimeReward_Interval <= 0)
        return 0;
    // Intervals are minutes, and a part of one earns nothing: with an interval of 10 and an amount
    // of 5, 25 minutes give 1500 / 600 = 2.5, so 2 intervals and 10 in all.
    const std::int64_t intervals = Truncate64(rewardTime.TotalSeconds() / (TimeReward_Interval * SecondsPerMinute));
    // Multiplies in 64 bits and clamps, so a very long time gives the largest count instead of
    // wrapping round.
    return Saturate32(SaturatingMultiply(intervals, TimeReward_ResourceVal1));
}

std::vector<Ref<BRResourceInfo>> RewardRankingExcel::GetReward() const
{
    return FilledResources({
        ResourceOf(Resource_1_Type1, Resource_1_Type2, Resource_1_Val1),
        ResourceOf(Resource_2_Type1, Resource_2_Type2, Resource_2_Val1),
        ResourceOf(Resource_3_Type1, Resource_3_Type2, Resource_3_Val1),
    });
}

Ref<BRResourceInfo> RefreshInfoTable::GetCost() const
{
    return ResourceOf(Refresh_ResourceType1, Refresh_ResourceType2, Refresh_ResourceVal1);
}
