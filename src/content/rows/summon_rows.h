#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// A summon: its timer, its daily limit and its prices.
struct GachaListInfo {
    std::int32_t GachaID = 0;
    std::int32_t GachaName = 0;
    std::int32_t ReSummonMinute = 0;
    std::int32_t DayMaxCount = 0;
    std::int32_t ReduceMinute = 0;
    std::int32_t Reduce_ResourceType1 = 0;
    std::int32_t Reduce_ResourceType2 = 0;
    std::int32_t Reduce_ResourceVal1 = 0;
    std::int32_t InstantSummon_ResourceType1 = 0;
    std::int32_t InstantSummon_ResourceType2 = 0;
    std::int32_t InstantSummon_ResourceVal1 = 0;
    std::int32_t InstantSummon_ResourceVal1_10 = 0;
    std::int32_t InstantDiamond_ResourceType1 = 0;
    std::int32_t InstantDiamond_ResourceType2 = 0;
    std::int32_t InstantDiamond_ResourceVal1 = 0;
    std::int32_t InstantDiamond_ResourceVal1_10 = 0;
    std::int32_t RelayPointType = 0;
    std::int32_t GachaSummonStyle = 0;

    FIELDS(GachaID, GachaName, ReSummonMinute, DayMaxCount, ReduceMinute, Reduce_ResourceType1, Reduce_ResourceType2,
           Reduce_ResourceVal1, InstantSummon_ResourceType1, InstantSummon_ResourceType2, InstantSummon_ResourceVal1,
           InstantSummon_ResourceVal1_10, InstantDiamond_ResourceType1, InstantDiamond_ResourceType2, InstantDiamond_ResourceVal1,
           InstantDiamond_ResourceVal1_10, RelayPointType, GachaSummonStyle)

    // The cost of shortening the timer.
    Ref<BRResourceInfo> GetReduceTimeResource() const;

    // The price of one summon or of ten, in tickets and in diamonds. Ten are free while their event runs.
    Ref<BRResourceInfo> GetInstantSummonResource(std::int32_t summonCount) const;
    Ref<BRResourceInfo> GetInstantDiamondResource(std::int32_t summonCount) const;
};

// A line of the notice of summon chances.
struct GachaRatioNotice {
    std::int32_t ShowGroup = -1;
    std::int32_t ResultGroup = -1;
    std::int32_t UnitID = -1;
    std::int32_t PremiumUnitMaterialCount = -1;
    float Ratio = 0;

    FIELDS(ShowGroup, ResultGroup, UnitID, PremiumUnitMaterialCount, Ratio)
};

// A summon whose result the player may draw again before taking it.
struct GachaSelectSummonInfo {
    std::int32_t GachaID = 0;
    std::int32_t OpenDungeonID = 0;
    std::int32_t ResultType_0_MinCount = 0;
    std::int32_t ResultType_0_MaxCount = 0;
    std::int32_t ResultType_1_MinCount = 0;
    std::int32_t ResultType_1_MaxCount = 0;
    std::int32_t BannerID = 0;
    std::int32_t NameStrID = 0;
    std::int32_t Desc_1 = -1;
    std::int32_t Desc_2 = -1;
    std::int32_t Desc_3 = -1;

    FIELDS(GachaID, OpenDungeonID, ResultType_0_MinCount, ResultType_0_MaxCount, ResultType_1_MinCount, ResultType_1_MaxCount,
           BannerID, NameStrID, Desc_1, Desc_2, Desc_3)
};

// One of the results of a pack of hero pieces.
struct GachaUnitPieceResult {
    std::int32_t PiecePackID = 0;
    std::int32_t RewardResourceType1 = 0;
    std::int32_t RewardResourceType2 = 0;
    std::int32_t RewardResourceType3 = 0;
    std::int32_t RewardResourceVal1 = 0;
    float ViewRatio = 0;

    FIELDS(PiecePackID, RewardResourceType1, RewardResourceType2, RewardResourceType3, RewardResourceVal1, ViewRatio)
};

// The recipe of a premium hero.
struct PremiumUnitCreateInfo {
    std::int32_t CreateID = 0;
    std::int32_t ResultUnitID = 0;
    std::int32_t Resource_1_Type1 = 0;
    std::int32_t Resource_1_Type2 = 0;
    std::int32_t Resource_1_Val1 = 0;
    std::int32_t Resource_2_Type1 = 0;
    std::int32_t Resource_2_Type2 = 0;
    std::int32_t Resource_2_Val1 = 0;

    FIELDS(CreateID, ResultUnitID, Resource_1_Type1, Resource_1_Type2, Resource_1_Val1, Resource_2_Type1, Resource_2_Type2,
           Resource_2_Val1)

    Ref<BRResourceInfo> GetCost1() const;
    Ref<BRResourceInfo> GetCost2() const;
};

// A hero that the choice cube offers.
struct ChoiceCubeSummonList {
    std::int32_t UnitID = 0;

    FIELDS(UnitID)
};

// A cube: what opening it costs, and its reward groups.
struct CubeRewardInfo {
    std::int32_t CubeID = 0;
    std::int32_t CostType1 = 0;
    std::int32_t CostType2 = 0;
    std::int32_t CostVal1 = 0;
    std::int32_t Reward_1_Group = 0;
    std::int32_t Reward_2_Group = 0;
    std::int32_t Reward_3_Group = 0;

    FIELDS(CubeID, CostType1, CostType2, CostVal1, Reward_1_Group, Reward_2_Group, Reward_3_Group)

    Ref<BRResourceInfo> GetCost() const;
};

// One of the rewards of a cube's reward group.
struct CubeRewardList {
    std::int32_t GroupID = 0;
    std::int32_t RewardType1 = 0;
    std::int32_t RewardType2 = 0;
    std::int32_t RewardVal1 = 0;
    std::int32_t Frequency = 0;

    FIELDS(GroupID, RewardType1, RewardType2, RewardVal1, Frequency)

    Ref<BRResourceInfo> GetReward() const;
};

// An entry of the collection book.
struct CollectionBookInfo {
    std::int32_t BookType = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceType3 = 0;
    std::int32_t IsUse = 0;

    FIELDS(BookType, ResourceType1, ResourceType2, ResourceType3, IsUse)
};
