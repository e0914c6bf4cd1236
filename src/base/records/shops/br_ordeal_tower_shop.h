#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BROrdealTowerShopGoods;

// The season of the ordeal tower's shop, and the player's purchases in it.
struct BROrdealTowerShop {
    DateTime tmOpenSeasonStart;
    DateTime tmOpenSeasonEnd;
    DateTime tmNextSeasonOpen;
    std::vector<Ref<BROrdealTowerShopGoods>> vecGoodsInfo;

    FIELDS(tmOpenSeasonStart, tmOpenSeasonEnd, tmNextSeasonOpen, vecGoodsInfo)
};
