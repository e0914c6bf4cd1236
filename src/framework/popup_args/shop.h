#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRScriptShopInfoEx;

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
