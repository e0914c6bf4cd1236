#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's purchases of one of the guild shop's goods.
struct BRGuildShopGoods {
    std::int32_t GoodsUID = -1;
    std::int32_t BuyCount = 0;
    std::int32_t BuySeason = -1;
    DateTime tmRegDate;

    FIELDS(GoodsUID, BuyCount, BuySeason, tmRegDate)
};
