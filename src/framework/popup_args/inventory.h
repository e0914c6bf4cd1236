#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRSceneCard;

// The sale of what is held by amount.
struct PBWeaponSell : PopupBoxArg {
    OPENS(PopupboxWeaponSell)

    std::vector<Ref<BRResourceInfo>> weapons; // each with the amount to sell
};

// The sale of what is held piece by piece. The opener fills one of the lists.
struct PBSceneCardSell : PopupBoxArg {
    OPENS(PopupboxSceneCardSell)

    std::vector<Ref<BRSceneCard>> sceneCard;
    std::vector<Ref<BRArtifactInfo>> artifact;
    std::vector<Ref<BRAccessoryInfo>> accessory;
};

// The choice of an amount. Closing it without a choice says nothing.
struct PBResourceSplit : PopupBoxArg {
    OPENS(PopupBoxResourceSplit)

    Ref<BRResourceInfo> resourceInfo;        // with the most that may be chosen
    Subject<Ref<BRResourceInfo>> OnComplete; // a copy of it with the chosen amount
};

struct PBSelectBox : PopupBoxArg {
    OPENS(PopupboxSelectBox)

    Ref<BRResourceInfo> selectBoxInfo; // as the player holds it
};
