#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One entry of the guild shop's catalogue.
struct BRGuildShopGoodsScript {
    std::int32_t GoodsUID = -1;
    std::int32_t PeriodType = -1;
    std::int32_t MaxBuyCount = 0; // in each period
    std::int32_t OpenGuildshopLevel = 0;
    Ref<BRResourceInfo> ItemInfo;
    Ref<BRResourceInfo> CostInfo;

    FIELDS(GoodsUID, PeriodType, MaxBuyCount, OpenGuildshopLevel, ItemInfo, CostInfo)
};
