#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRScriptShopInfoEx;
struct BRUnitInfo;

struct PBMoveShopScene : PopupBoxArg {
    OPENS(PopupboxMoveShopScene)

    std::int32_t shopTabIndex = 0;
};

struct PBBuyShopItem : PopupBoxArg {
    OPENS(PopupboxBuyShopItem)

    Ref<BRScriptShopInfoEx> goodsInfo;
    bool countControlAble = false; // the player may choose how many
};

struct PBLimitSaleShop : PopupBoxArg {
    OPENS(PopupboxLimitSaleShop)

    std::int32_t goodsUID = 0;
};

// The last question before a purchase in the platform's store. The popup buys by itself.
struct PBShopPackageRurchase : PopupBoxArg {
    OPENS(PopupboxShopPackageRurchase)

    Ref<BRScriptShopInfoEx> shopInfo;
};

struct PBShopPackageDetail : PopupBoxArg {
    OPENS(PopupBoxShowPackageDetail)

    Ref<BRScriptShopInfoEx> shopInfo;
};

// For shops with a request of their own, which the caller sends.
struct PBBuyItem : PopupBoxArg {
    OPENS(PopupboxBuyItem)

    Ref<BRResourceInfo> reward;
    Ref<BRResourceInfo> cost;
    Subject<std::int32_t> subjectBuy;
};

// The travelling merchant's next level.
struct PBPackmanLevelUp : PopupBoxArg {
    OPENS(PopupBoxPackManLevelUp)

    Subject<> subjectLevelUp; // the merchant's screen asks for it, and offers nothing else until it is answered
};

struct PBResourceGetShortcut : PopupBoxArg {
    OPENS(PopupboxResourceGetShortcut)

    Ref<BRUnitInfo> unitInfo; // the hero who lacks materials
};

struct PBPopupBoxHeroPassBuyInfo : PopupBoxArg {
    OPENS(PopupBoxHeroPassBuyInfo)

    std::vector<Ref<BRResourceInfo>> specialItmeList;    // the highlights of the premium line
    std::vector<Ref<BRResourceInfo>> specialGetAbleList; // what could be claimed at once
};
