#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/flow/stream.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;
struct BRUnitEquipInfo;
struct BRUnitInfo;
struct TutorialEvent;

struct PBWeaponSelect : PopupBoxArg {
    OPENS(PopupboxWeaponSelect)

    EItemType slotType{};
    Ref<BRUnitInfo> unitInfo;
};

ENUM(LoadEquipSetType, Use = 0, UnUse = 1)

// A hero's saved sets of equipment, seen from a team screen.
struct PBLoadEquip : PopupBoxArg {
    OPENS(PopupboxLoadEquip)

    LoadEquipSetType useType = LoadEquipSetType::Use; // UnUse: the hero stands in the party
    std::int64_t unitInfo = -1;                       // the hero's uid
    Subject<std::int32_t> _subjectYes;                // the button that places or removes the hero
    bool bNotAble = false;                            // the hero may not join the party now

    Stream<std::int32_t> OnUpdateYes() const { return _subjectYes; }
};

struct PBAutoEquipSetSelect : PopupBoxArg {
    OPENS(PopupboxAutoEquipSetSelect)

    Ref<BRUnitInfo> unitInfo;
};

// The item in a hero's slot or, without a hero, an item of the inventory.
struct PBUnitItemEquipInfo : PBConfirm {
    OPENS(PopupBoxUnitItemEquipInfo)

    Ref<BRUnitInfo> unitInfo;
    EItemType itemType{};         // read only with a hero
    Ref<BRResourceInfo> itemInfo; // read only without one
    bool isTutorialUI = false;
    bool bViewMode = false; // look only
};

struct PBUnitEquipChange : PopupBoxArg {
    OPENS(PopupBoxUnitEquipChange)

    Ref<BRUnitInfo> unitInfo;
    EItemType itemType{};
    bool isTutorialUI = false;
    Ref<TutorialEvent> eventItem; // that has opened it
};

struct PBUnitEquipEnhance : PopupBoxArg {
    OPENS(PopupBoxUnitEquipEnhance)

    Ref<BRUnitInfo> unitInfo;
    Ref<BRUnitEquipInfo> equipInfo;
};

struct PBInventoryWeaponEnhance : PopupBoxArg {
    OPENS(PopupBoxInventoryWeaponEnhance)

    Ref<BRResourceInfo> itemInfo;
};

struct PBRuneChange : PopupBoxArg {
    OPENS(PopupBoxRuneChange)

    Ref<BRUnitEquipInfo> baseEquip;
};

struct PBRuneGradeUp : PopupBoxArg {
    OPENS(PopupBoxRuneUpgrade)

    Ref<BRUnitEquipInfo> baseEquip;
};
