/*
 * Describes a catalogue entry as plain data: its product, price, sale period and presentation. The
 * items that it gives are kept apart in BRScriptShopGoodsInfo, which has a GoodsUID too. The steps
 * of a price that changes with the number of purchases are in BRScriptCountPrice, which has its
 * own countPriceType.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One entry of the shop's catalogue.
struct BRScriptShopInfo {
    std::int32_t ShopUID = -1;
    std::int32_t Title = -1;
    std::int32_t image = -1;
    std::int32_t shopType = -1;
    std::int32_t GoodsUID = -1;
    std::int32_t productType = -1;
    std::int32_t countPriceType = -1;
    Ref<BRResourceInfo> Cost;
    std::string productID; // the store's id of the product
    // Belongs to the catalogue entry; the player's own count is in BRShopGoods.
    std::int32_t BuyCount = 0;
    std::int32_t PeriodType = -1;
    // Empty by default, so check the size before reading the start at index 0 or the end at index
    // 1.
    std::vector<DateTime> vecPeriodTime; // start and end of the sale
    std::int32_t PeriodValue1 = 0;
    std::int32_t relationPointReward = 0;
    std::int32_t relationLvLimit = 0;
    std::int32_t postType = -1;
    std::int32_t postName = -1;
    std::int32_t postDesc = -1;
    std::int32_t goodsType = 0;
    std::int32_t openType = 0;
    std::int32_t openVal = 0;
    std::int32_t price = 0;
    std::int32_t titleDesc = 0;
    std::int32_t uiFormType = 0;
    std::int32_t eventIconType = 0;
    std::int32_t sellLimitHour = 0;
    std::int32_t clientReqFlag = 0;
    std::int32_t eventIconTitle = 0;
    std::int32_t countControllable = 0;

    FIELDS(ShopUID, Title, image, shopType, GoodsUID, productType, countPriceType, Cost, productID, BuyCount, PeriodType,
           vecPeriodTime, PeriodValue1, relationPointReward, relationLvLimit, postType, postName, postDesc, goodsType, openType,
           openVal, price, titleDesc, uiFormType, eventIconType, sellLimitHour, clientReqFlag, eventIconTitle, countControllable)
};
