#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One item that an entry of the shop's catalogue gives.
struct BRScriptShopGoodsInfo {
    std::int32_t GoodsUID = -1;
    Ref<BRResourceInfo> itemInfo;

    FIELDS(GoodsUID, itemInfo)
};
