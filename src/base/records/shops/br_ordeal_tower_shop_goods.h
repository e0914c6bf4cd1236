#pragma once

#include "engine/core/fields.h"

// How often the player bought one of the ordeal tower's goods.
struct BROrdealTowerShopGoods {
    std::int32_t GoodsUID = -1;
    std::int32_t BuyCount = 0;

    FIELDS(GoodsUID, BuyCount)
};
