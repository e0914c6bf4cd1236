#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One reward of a request.
struct RequestReward {
    std::int32_t RewardGroup = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(RewardGroup, ResourceType1, ResourceType2, ResourceVal1)

    Ref<BRResourceInfo> GetReward() const;
};

// A hero that a request asks for. Type 1: group, element (both -1 for any) and lowest grade. Type 2: hero id and lowest grade.
struct RequestUnitSlot {
    static constexpr std::int32_t ForGroupAndElement = 1, ForOneHero = 2;

    std::int32_t RequestUnitGroup = 0;
    std::int32_t RequestSlotType = 0;
    std::int32_t RequestSlotVal1 = 0;
    std::int32_t RequestSlotVal2 = 0;
    std::int32_t RequestSlotVal3 = 0;

    FIELDS(RequestUnitGroup, RequestSlotType, RequestSlotVal1, RequestSlotVal2, RequestSlotVal3)
};
