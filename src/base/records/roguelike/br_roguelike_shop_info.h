#pragma once

#include "engine/core/fields.h"

// One of the roguelike shop's goods.
struct BRRoguelikeShopInfo {
    std::int32_t GoodsUID = -1;
    std::int32_t State = 0;

    FIELDS(GoodsUID, State)
};
