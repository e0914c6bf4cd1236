#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRScriptShopInfoEx;
struct BRUnitInfo;

struct PBMoveShopScene : PopupBoxArg {
    std::int32_t shopTabIndex = 0;
};

struct PBBuyShopItem : PopupBoxArg {
    Ref<BRScriptShopInfoEx> goodsInfo;
    bool countControlAble = false; // the player may choose how many
};

struct PBLimitSaleShop : PopupBoxArg {
    std::int32_t goodsUID = 0;
};

// The last question before a purchase in the platform's store. The popup buys by itself.
struct PBShopPackageRurchase : PopupBoxArg {
    Ref<BRScriptShopInfoEx> shopInfo;
};

struct PBShopPackageDetail : PopupBoxArg {
    Ref<BRScriptShopInfoEx> shopInfo;
};

// For shops with a request of their own, which the caller sends.
struct PBBuyItem : PopupBoxArg {
    Ref<BRResourceInfo> reward;
    Ref<BRResourceInfo> cost;
    Subject<std::int32_t> subjectBuy;
};

struct PBResourceGetShortcut : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo; // the hero who lacks materials
};

struct PBPopupBoxHeroPassBuyInfo : PopupBoxArg {
    std::vector<Ref<BRResourceInfo>> specialItmeList;    // the highlights of the premium line
    std::vector<Ref<BRResourceInfo>> specialGetAbleList; // what could be claimed at once
};
