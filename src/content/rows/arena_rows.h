#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

struct BRResourceInfo;

// A tier of the arena, the tag arena or the world arena.
struct ArenaTierInfo {
    std::int32_t Tier = 0;
    std::int32_t TierNameID = 0;
    std::int32_t TierIMG = 0;
    std::int32_t PointMin = 0;
    std::int32_t RankMin = 0;
    std::int32_t RankMax = 0;
    std::int32_t MatchRange = 0;
    std::int32_t UpperWinPoint = 0;
    std::int32_t UpperLosePoint = 0;
    std::int32_t LowerWinPoint = 0;
    std::int32_t LowerLosePoint = 0;
    std::int32_t DefenceWinPoint = 0;
    std::int32_t DefenceLosePoint = 0;
    std::int32_t TimeReward_ResourceType1 = 0;
    std::int32_t TimeReward_ResourceType2 = 0;
    std::int32_t TimeReward_ResourceVal1 = 0;
    std::int32_t TimeReward_Interval = 0;
    std::int32_t RewardFirst_ResourceType1 = 0;
    std::int32_t RewardFirst_ResourceType2 = 0;
    std::int32_t RewardFirst_ResourceVal1 = 0;
    std::int32_t ResetPoint = 0;

    FIELDS(Tier, TierNameID, TierIMG, PointMin, RankMin, RankMax, MatchRange, UpperWinPoint, UpperLosePoint, LowerWinPoint,
           LowerLosePoint, DefenceWinPoint, DefenceLosePoint, TimeReward_ResourceType1, TimeReward_ResourceType2,
           TimeReward_ResourceVal1, TimeReward_Interval, RewardFirst_ResourceType1, RewardFirst_ResourceType2,
           RewardFirst_ResourceVal1, ResetPoint)

    Ref<BRResourceInfo> GetDailyFirstWinReward() const;

    // What one interval gives; empty for a tier without a time reward.
    std::vector<Ref<BRResourceInfo>> GetReward() const;

    // The amount that the whole intervals in this time have earned.
    std::int32_t GetRewardCount(TimeSpan rewardTime) const;
};

// The season's rewards for a range of a ranking.
struct RewardRankingExcel {
    std::int32_t RankType = 0;
    std::int32_t RangeType = 0;
    std::int32_t RangeMin = 0;
    std::int32_t RangeMax = 0;
    std::int32_t Resource_1_Type1 = 0;
    std::int32_t Resource_1_Type2 = 0;
    std::int32_t Resource_1_Val1 = 0;
    std::int32_t Resource_2_Type1 = 0;
    std::int32_t Resource_2_Type2 = 0;
    std::int32_t Resource_2_Val1 = 0;
    std::int32_t Resource_3_Type1 = 0;
    std::int32_t Resource_3_Type2 = 0;
    std::int32_t Resource_3_Val1 = 0;

    FIELDS(RankType, RangeType, RangeMin, RangeMax, Resource_1_Type1, Resource_1_Type2, Resource_1_Val1, Resource_2_Type1,
           Resource_2_Type2, Resource_2_Val1, Resource_3_Type1, Resource_3_Type2, Resource_3_Val1)

    std::vector<Ref<BRResourceInfo>> GetReward() const;
};

// When the opponents of a content are renewed, and what renewing them at once costs.
struct RefreshInfoTable {
    std::int32_t ContentsID = 0;
    std::int32_t RefreshTime = 0;
    std::int32_t Refresh_ResourceType1 = 0;
    std::int32_t Refresh_ResourceType2 = 0;
    std::int32_t Refresh_ResourceVal1 = 0;
    std::int32_t TimeReward_MaxCount = 0;
    std::int32_t notUseTier = 0;

    FIELDS(ContentsID, RefreshTime, Refresh_ResourceType1, Refresh_ResourceType2, Refresh_ResourceVal1, TimeReward_MaxCount,
           notUseTier)

    Ref<BRResourceInfo> GetCost() const;
};
