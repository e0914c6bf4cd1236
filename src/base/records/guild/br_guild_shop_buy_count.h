#pragma once

#include "engine/core/fields.h"

// How often the player bought one of the guild shop's goods in a period.
struct BRGuildShopBuyCount {
    std::int32_t GoodsUID = -1;
    std::int32_t PeriodType = -1;
    std::int32_t Season = -1;
    std::int32_t BuyCount = 0;

    FIELDS(GoodsUID, PeriodType, Season, BuyCount)
};
