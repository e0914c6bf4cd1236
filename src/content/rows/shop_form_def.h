/*
 * Describes how one shop is laid out, next to the enums that number shop kinds, layouts, goods and
 * places. Those enums reuse the same words with different numbers, so a value of one must not be
 * read as a value of another. The record stores plain integers, so the compiler will not catch
 * such a mix-up.
 */
#pragma once

#include "engine/core/enum.h"
#include "engine/core/fields.h"

// The layout of a shop, and the mission that belongs to it.
struct ShopFormDef {
    // The values are written out and have gaps, so they cannot be derived from the order.
    // `HEROPASS_SHOP` is 30001 here, 301 in `ShopForm` and 4 in `ShopLotation`. Likewise 0 is
    // `NONE` here, but `EVENT_PACKAGE` and `MENU_SHOP` in those two, where `NONE` is -1.
    ENUM_IN_CLASS(ShopType,
        NONE = 0,
        MENU_SHOP_EVENT_PACKAGE = 1,
        MENU_SHOP_GEM = 2,
        WORLD_SHOP_DAILY = 3,
        WORLD_SHOP_DIMENSION = 4,
        WORLD_SHOP_SAIL = 5,
        MENU_SHOP_MONTHLY_PAYMENT = 6,
        MENU_SHOP_RANKUP = 7,
        WORLD_SHOP_EVENT = 8,
        MENU_SHOP_RELAY_PACKAGE = 9,
        MENU_SHOP_FIRST_PURCHASE = 10,
        MENU_SHOP_DAILY = 11,
        MENU_SHOP_MONTHLY = 12,
        LIMIT_SALE = 13,
        MENU_SHOP_WEEKLY = 14,
        MENU_SHOP_NEWUSER = 15,
        MENU_SHOP_SKIN = 16,
        WORLD_SHOP_WORLDRAID = 17,
        DIMENSION_SHOP = 10001,
        HERO_DUNGEON_SHOP = 10002,
        HEARTHEATER_SHOP = 10003,
        GOOGLE_POINT_SHOP = 20001,
        HEROPASS_SHOP = 30001,
        HEROPASS_SHOP2 = 30002)

    ENUM_IN_CLASS(ShopForm,
        NONE = -1,
        EVENT_PACKAGE = 0,
        GEM = 1,
        DAILY = 2,
        MONTHLY_PAYMENT = 3,
        RANKUP = 4,
        FIRST_PURCHASE = 5,
        LIMIT_SALE = 6,
        RELAY = 7,
        SKIN = 8,
        SPECIAL_SHOP = 101,
        NORMAL_SHOP = 102,
        HEARTHEATER_SHOP = 103,
        HEROPASS_SHOP = 301,
        HEROPASS2_SHOP = 302)

    ENUM_IN_CLASS(ShopGoodsType,
        NORMAL = 0,
        SUBSCRIPTION_SALE = 1,
        RANKUP_PACKAGE_1 = 2,
        RANKUP_PACKAGE_2 = 3,
        RELAY_PACKAGE = 4,
        SUBSCRIPTION_SALE_2 = 5,
        HEROPASS_EVENT = 6)

    ENUM_IN_CLASS(ShopLotation,
        NONE = -1,
        MENU_SHOP = 0,
        WORLD_SHOP = 1,
        HERO_DUNGEON_SHOP = 2,
        DIMENSION_SHOP = 3,
        HEROPASS_SHOP = 4,
        HEARTHEATER_SHOP = 5,
        HEROPASS2_SHOP = 6)

    std::int32_t shopUID = -1;
    std::int32_t shopLocation = -1;
    std::int32_t shopFormID = -1;
    std::int32_t shopBannerID = -1;
    std::int32_t shopBannerTitle = -1;
    std::int32_t shopBannerDesc = -1;
    // A flag held as an integer; it starts at 0, unlike its neighbours, which start at -1.
    std::int32_t soldOutDisableFlag = 0;
    std::int32_t displaySeasonType = -1;
    std::int32_t missionID = -1;
    // Three pairs of types with no amount beside them, unlike the cost and reward columns of the
    // shop rows. All six start at -1, which as a first type is what `FilledResources` takes for an
    // empty group.
    std::int32_t resourceDisplay_1_Type1 = -1;
    std::int32_t resourceDisplay_1_Type2 = -1;
    std::int32_t resourceDisplay_2_Type1 = -1;
    std::int32_t resourceDisplay_2_Type2 = -1;
    std::int32_t resourceDisplay_3_Type1 = -1;
    std::int32_t resourceDisplay_3_Type2 = -1;
    // Starts at 0 while `shopTabIcon` starts at -1, so one test for an unset value does not fit
    // both.
    std::int32_t shopTabName = 0;
    std::int32_t isUse = 0;
    std::int32_t shopTabIcon = -1;
    // The default lies outside the range of a day count, so an unset value can be told from day 0.
    std::int32_t shopOpenDayFromJoin = -1;
    std::int32_t hideIfUnbuyable = 0;

    FIELDS(shopUID, shopLocation, shopFormID, shopBannerID, shopBannerTitle, shopBannerDesc, soldOutDisableFlag,
           displaySeasonType, missionID, resourceDisplay_1_Type1, resourceDisplay_1_Type2, resourceDisplay_2_Type1,
           resourceDisplay_2_Type2, resourceDisplay_3_Type1, resourceDisplay_3_Type2, shopTabName, isUse, shopTabIcon,
           shopOpenDayFromJoin, hideIfUnbuyable)
};
