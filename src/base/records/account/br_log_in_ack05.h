/*
 * Carries shops, goods and count prices as three separate lists; the struct itself does not tie an
 * entry of one to another.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRScriptCountPrice;
struct BRScriptShopGoodsInfo;
struct BRScriptShopInfo;

// The fifth login reply: the shop's catalogue.
struct BRLogInAck05 {
    std::vector<Ref<BRScriptShopInfo>> vecShopInfo;
    std::vector<Ref<BRScriptShopGoodsInfo>> vecShopGoodsInfo;
    std::vector<Ref<BRScriptCountPrice>> vecCountPrice;

    FIELDS(vecShopInfo, vecShopGoodsInfo, vecCountPrice)
};
