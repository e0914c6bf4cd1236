#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRUnitEquipInfo;
struct BRUnitInfo;

struct PBWeaponSelect : PopupBoxArg {
    EItemType slotType{};
    Ref<BRUnitInfo> unitInfo;
};

struct PBAutoEquipSetSelect : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
};

struct PBUnitEquipEnhance : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    Ref<BRUnitEquipInfo> equipInfo;
};

struct PBInventoryWeaponEnhance : PopupBoxArg {
    Ref<BRResourceInfo> itemInfo;
};

struct PBAccessoryFusion : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    std::int64_t accessoryUID = -1;
};

struct PBExclusiveLookItemEnhance : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    Ref<BRResourceInfo> itemInfo;
};

struct PBExclusiveLookItemFusion : PopupBoxArg {
    Ref<BRUnitInfo> unitInfo;
    Ref<BRResourceInfo> itemInfo;
};

struct PBRuneChange : PopupBoxArg {
    Ref<BRUnitEquipInfo> baseEquip;
};

struct PBRuneGradeUp : PopupBoxArg {
    Ref<BRUnitEquipInfo> baseEquip;
};
