#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One slot of a dimension gacha and what it offers.
struct BRDimensionGachaSummon {
    std::int32_t GachaID = -1;
    std::int32_t SlotID = -1;
    bool SoldOut = false;
    std::int32_t SummonIndex = -1;
    Ref<BRResourceInfo> ProductInfo;

    FIELDS(GachaID, SlotID, SoldOut, SummonIndex, ProductInfo)
};
