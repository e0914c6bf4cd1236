#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One step of a price that depends on the number of purchases.
struct BRScriptCountPrice {
    std::int32_t countPriceType = -1;
    std::int32_t count = 0; // the purchase that costs this
    Ref<BRResourceInfo> Cost;

    FIELDS(countPriceType, count, Cost)
};
