#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's purchases of one entry of the shop's catalogue.
struct BRShopGoods {
    std::int32_t GoodsUID = -1;
    std::int32_t PeriodType = -1;
    std::int32_t Season = -1;
    std::int32_t BuyCount = 0;
    DateTime tmRegDate;

    FIELDS(GoodsUID, PeriodType, Season, BuyCount, tmRegDate)
};
