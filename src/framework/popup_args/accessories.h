#pragma once

#include "base/enums/heroes/accessory_list_type.h"
#include "base/enums/heroes/pb_accessory_info_button_flag.h"
#include "framework/popups/popup_box_arg.h"

struct BRAccessoryInfo;
struct BRUnitInfo;

struct PBAccessoryInfo : PopupBoxArg {
    OPENS(PopupboxAccessoryInfo)

    Ref<BRAccessoryInfo> accessoryInfo;
    Ref<BRUnitInfo> unitInfo; // the wearer, or whose slot is served; may be none
    std::int32_t flag = 0;    // the actions that are offered: bits of PBAccessoryInfoButtonFlag
    bool bViewMode = false;   // it is another player's
};

struct PBAccessoryList : PopupBoxArg {
    OPENS(PopupboxAccessoryList)

    Ref<BRUnitInfo> unitInfo;
    std::int32_t flag = 0; // the kinds that are listed: bits of AccessoryListType
};

struct PBAccessoryFusion : PopupBoxArg {
    OPENS(PopupboxAccessoryFusion)

    Ref<BRUnitInfo> unitInfo;
    std::int64_t accessoryUID = -1;
};

struct PBAccessoryFusionSccess : PopupBoxArg {
    OPENS(PopupboxAccessoryFusionSuccess)

    Ref<BRAccessoryInfo> accessoryInfo;
};

struct PBAccessoryStatChange : PopupBoxArg {
    OPENS(PopupboxAccessoryStatChange)

    Ref<BRAccessoryInfo> accessoryInfo;
};

// A roll of an accessory's stats that waits to be kept or discarded.
struct PBAccessoryStatChangeFix : PopupBoxArg {
    OPENS(PopupboxAccessoryStatChangeFix)

    Ref<BRAccessoryInfo> beforeAccessoryInfo;
    Ref<BRAccessoryInfo> afterAccessoryInfo;
    std::int32_t statChangeLockSlot = -1;  // the stat that the roll has left alone
    bool bVisibleStatChangeButton = false; // another roll is offered
};
