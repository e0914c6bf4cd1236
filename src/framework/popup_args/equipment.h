#pragma once

#include "base/enums/heroes/accessory_list_type.h"
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/heroes/pb_accessory_info_button_flag.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "framework/popup_args/dialogs.h"

struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRResourceInfo;
struct BRSceneCard;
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

struct PBRuneChange : PopupBoxArg {
    OPENS(PopupBoxRuneChange)

    Ref<BRUnitEquipInfo> baseEquip;
};

struct PBRuneGradeUp : PopupBoxArg {
    Ref<BRUnitEquipInfo> baseEquip;
};

struct PBArtifactInfo : PopupBoxArg {
    OPENS(PopupboxArtifactInfo)

    std::int32_t itemType = 0; // the EItemType of the hero's slot that is served; 0 for none
    Ref<BRArtifactInfo> artifact;
    Ref<BRUnitInfo> unitInfo;                     // whose slot it is; may be none
    bool bViewMode = false;                       // look only
    Subject<Ref<BRArtifactInfo>> enhanceCallBack; // a subscriber takes over the level-up button
};

// One that the blacksmith has made.
struct PBBossArtifactManufactorResult : PBArtifactInfo {
    OPENS(PopupboxBossArtifactManufactorResult)
};

struct PBArtifactList : PopupBoxArg {
    OPENS(PopupboxArtifactList)

    Ref<BRUnitInfo> unitInfo;         // whose slot is served; may be none
    std::int32_t itemType = -1;       // the EItemType of that slot
    Ref<BRArtifactInfo> artifactInfo; // with one, the list opens to level it up
};

struct PBSceneCardInfo : PopupBoxArg {
    OPENS(PopupboxSceneCardInfo)

    Ref<BRUnitInfo> unitInfo;  // whose slot is served; may be none
    std::int32_t itemType = 0; // the EItemType of that slot; 0 for none
    Ref<BRSceneCard> sceneCard;
    Subject<Ref<BRSceneCard>> enhanceCallBack; // a subscriber takes over the level-up button
    bool view = false;                         // the close button is shown
    bool bViewMode = false;                    // look only
};

struct PBSceneCardList : PopupBoxArg {
    OPENS(PopupboxSceneCardList)

    Ref<BRUnitInfo> unitInfo;   // whose slot is served; may be none
    std::int32_t itemType = 0;  // the EItemType of that slot
    Ref<BRSceneCard> sceneCard; // with one, the list opens to level it up
};

// For the level-up of a scene card, and for its result, which reads only the card.
struct PBSceneCardEnhance : PopupBoxArg {
    OPENS(PopupboxSceneCardEnhance)

    Ref<BRSceneCard> sceneCard;
    std::vector<Ref<BRSceneCard>> materialList;
    Subject<> subjectEnhance; // the player orders it
};

// Its outcome.
struct PBSceneCardEnhanceResult : PBSceneCardEnhance {
    OPENS(PopupboxSceneCardEnhanceResult)
};

struct PBArtifactRandomStatUpgrade : PopupBoxArg {
    OPENS(PopupBoxArtifactRandomStatUpgrade)

    std::int64_t artifactUID = -1;
};
