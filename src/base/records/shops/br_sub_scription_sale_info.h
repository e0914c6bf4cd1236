#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// A subscription that the player has bought.
struct BRSubScriptionSaleInfo {
    std::int32_t SubscriptionType = -1;
    std::int32_t SupplyCount = 0;
    DateTime tmBuyDate;

    FIELDS(SubscriptionType, SupplyCount, tmBuyDate)
};
