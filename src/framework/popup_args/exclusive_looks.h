#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRUnitInfo;

ENUM(PBExclusiveLookItemInfoFlag, EQUIP = 1, ENHANCE = 2)

struct PBExclusiveLookItemInfo : PopupBoxArg {
    OPENS(PopupboxExclusiveLookItemInfo)

    Ref<BRUnitInfo> unitInfo; // the wearer, or whose slot is served; may be none
    Ref<BRResourceInfo> itemInfo;
    std::int32_t flag = ToInt(PBExclusiveLookItemInfoFlag::EQUIP) | ToInt(PBExclusiveLookItemInfoFlag::ENHANCE);
    bool bViewMode = false; // look only
};

struct PBExclusiveLookItemList : PopupBoxArg {
    OPENS(PopupboxExclusiveLookItemList)

    Ref<BRUnitInfo> unitInfo;
    Ref<BRResourceInfo> itemInfo; // what the hero wears now; may be none
};

struct PBExclusiveLookItemEnhanceResult : PopupBoxArg {
    OPENS(PopupboxExclusiveLookItemEnhanceResult)

    std::int32_t itemID = 0; // before the grade-up
    bool bSuccess = false;
};

struct PBExclusiveLookItemEnhance : PopupBoxArg {
    OPENS(PopupboxExclusiveLookItemEnhance)

    Ref<BRUnitInfo> unitInfo;
    Ref<BRResourceInfo> itemInfo;
};

struct PBExclusiveLookItemFusion : PopupBoxArg {
    OPENS(PopupboxExclusiveLookItemFusion)

    Ref<BRUnitInfo> unitInfo;
    Ref<BRResourceInfo> itemInfo;
};
