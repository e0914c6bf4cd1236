#pragma once

#include "engine/core/fields.h"

// Goods that are on sale for one day.
struct BRLimitedGoods {
    std::int32_t GoodsUID = -1;
    std::int32_t DailySeason = -1;

    FIELDS(GoodsUID, DailySeason)
};
