/*
 * Records the purchases of a merchant's goods. SetData overwrites the record in place, so holders
 * of a Ref to it see the new values.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// One of a travelling merchant's goods.
struct BRPackmanGoods {
    std::int32_t ShopOpenEnable = -1;
    std::int32_t GoodsUID = -1;
    std::int32_t BuyCount = 0;
    DateTime tmLastBuyDate;

    FIELDS(ShopOpenEnable, GoodsUID, BuyCount, tmLastBuyDate)

    void SetData(const BRPackmanGoods& goods) { *this = goods; }
};
