#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// Goods that are on sale for this player until a date.
struct BRSellLimit {
    std::int32_t GoodsUID = -1;
    bool POPUPEnable = false; // their popup is shown
    DateTime CloseDate;

    FIELDS(GoodsUID, POPUPEnable, CloseDate)
};
