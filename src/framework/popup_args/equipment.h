#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "framework/popups/popup_box_arg.h"

class SceneCardProfile;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRSceneCard;
struct BRUnitEquipInfo;
struct BRUnitInfo;

struct PBWeaponSelect : PopupBoxArg {
    EItemType slotType{};
    Ref<BRUnitInfo> unitInfo;
};

ENUM(LoadEquipSetType, Use = 0, UnUse = 1)

// A hero's saved sets of equipment, seen from a team screen.
struct PBLoadEquip : PopupBoxArg {
    LoadEquipSetType useType = LoadEquipSetType::Use; // UnUse: the hero stands in the party
    std::int64_t unitInfo = -1;                       // the hero's uid
    Subject<std::int32_t> _subjectYes;                // the button that places or removes the hero
    bool bNotAble = false;                            // the hero may not join the party now

    Stream<std::int32_t> OnUpdateYes() const { return _subjectYes; }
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

struct PBArtifactInfo : PopupBoxArg {
    std::int32_t itemType = 0; // the EItemType of the hero's slot that is served; 0 for none
    Ref<BRArtifactInfo> artifact;
    Ref<BRUnitInfo> unitInfo;                     // whose slot it is; may be none
    bool bViewMode = false;                       // look only
    Subject<Ref<BRArtifactInfo>> enhanceCallBack; // a subscriber takes over the level-up button
};

// For the level-up of a scene card, and for its result, which reads only the card.
struct PBSceneCardEnhance : PopupBoxArg {
    Ref<BRSceneCard> sceneCard;
    std::vector<Link<SceneCardProfile>> materialList;
};
