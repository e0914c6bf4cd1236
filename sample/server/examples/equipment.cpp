/*
 * Builds arguments for the popups about weapons, looks, runes and accessories. Small templates do
 * the shared work: For attaches a hero, Held an owned item, Worn finds what the dressed hero has
 * in a slot, and Spare finds a free accessory. The functions below them add the one or two fields
 * that a popup needs, and the table names the argument type for each. The records come from the
 * player's possessions, so those must include the heroes and items named by the constants.
 */
#include "framework/popup_args/equipment.h"
#include "base/record_lists.h"
#include "base/records/all.h"
#include "data/player/possessions/accessories.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/slots.h"
#include "framework/popup_args/accessories.h"
#include "framework/popup_args/exclusive_looks.h"
#include "framework/popup_args/tooltips.h"
#include "sample/server/examples/examples.h"

// Equipment, exclusive looks, runes and accessories.
namespace Examples {

namespace {

constexpr std::int32_t DressedHero = 3;
constexpr std::int32_t BareHero = 1; // the look is his own
constexpr std::int32_t Sword = 10103;
constexpr std::int32_t Look = 60001;
constexpr std::int32_t FineRing = 40103;
constexpr std::int32_t BestRing = 40105;
constexpr std::int32_t MaterialPin = 40901;

// Returns the exact argument type, so callers can go on to set fields that PopupBoxArg does not
// have. The hero is the dressed one unless the table names another.
template<class Arg, std::int32_t heroID = DressedHero> Ref<Arg> For()
{
    const auto arg = Ref<Arg>::Make();
    arg->unitInfo = BMUserInfo::GetUnitInfoFromID(heroID);
    return arg;
}

// Always asks about DressedHero, so arguments that use it together with For must keep the default
// hero, or the item and the hero would not belong together.
Ref<BRUnitEquipInfo> Worn(EItemType slot)
{
    return BMUnit::GetWornEntry(*BMUserInfo::GetUnitInfoFromID(DressedHero), slot);
}

// Takes the first accessory with this ID that nobody wears (EquipUnitUID is -1) and that is not
// locked. A worn or locked one is passed over even if it is the sole match.
Ref<BRAccessoryInfo> Spare(std::int32_t itemID)
{
    return FindFirst(BMUserInfo::GetAccessoryList(), [itemID](const BRAccessoryInfo& accessory) {
        return accessory.ID == itemID && accessory.EquipUnitUID == -1 && accessory.LockEnable == 0;
    });
}

template<class Arg, std::int32_t heroID = DressedHero> Ref<PopupBoxArg> WeaponSlot()
{
    const auto arg = For<Arg, heroID>();
    arg->itemType = EItemType::Weapon;
    return arg;
}

// Leaves the hero unset: the item is shown as something the player holds, not as something in a
// hero's slot.
template<class Arg, std::int32_t itemID> Ref<PopupBoxArg> Held()
{
    const auto arg = Ref<Arg>::Make();
    arg->itemInfo = BMUserInfo::GetResourceInfo(ResourceType::Item, itemID);
    return arg;
}

// The item is given with a count of 0, so it tells the popup which look is meant and not how many
// there are.
template<class Arg> Ref<PopupBoxArg> WornLook()
{
    const auto arg = For<Arg>();
    arg->itemInfo = Amount(ResourceType::Item, 0, Look);
    return arg;
}

template<class Arg> Ref<PopupBoxArg> WornRune()
{
    const auto arg = Ref<Arg>::Make();
    arg->baseEquip = Worn(EItemType::Rune);
    return arg;
}

// Keeps the exact type for StatTooltip, which still has to set a position. Table entries that need
// nothing more go through Just.
template<class Arg, std::int32_t itemID = BestRing> Ref<Arg> OfAccessory()
{
    const auto arg = Ref<Arg>::Make();
    arg->accessoryInfo = Spare(itemID);
    return arg;
}

Ref<PopupBoxArg> WornGradeUp()
{
    const auto arg = For<PBUnitEquipEnhance>();
    arg->equipInfo = Worn(EItemType::Weapon);
    return arg;
}

Ref<PopupBoxArg> WeaponSelect()
{
    const auto arg = For<PBWeaponSelect>();
    arg->slotType = EItemType::Weapon;
    return arg;
}

Ref<PopupBoxArg> SavedGear()
{
    const auto arg = Ref<PBLoadEquip>::Make();
    // Despite its name, unitInfo takes the hero's UID in this argument type, not the record that
    // the other types take.
    arg->unitInfo = BMUserInfo::GetUnitInfoFromID(DressedHero)->UID;
    return arg;
}

template<bool bSuccess> Ref<PopupBoxArg> LookResult()
{
    const auto arg = Ref<PBExclusiveLookItemEnhanceResult>::Make();
    arg->itemID = Look;
    arg->bSuccess = bSuccess;
    return arg;
}

// The one that the hero wears, for -1.
template<std::int32_t itemID, std::int32_t flag> Ref<PopupBoxArg> AccessoryInfo()
{
    const auto arg = For<PBAccessoryInfo>();
    // An itemID of -1 follows the key in the hero's first accessory slot to the worn accessory.
    // Other values are item IDs for Spare, as with 40105 in the offered variant. The hero is
    // attached in both cases.
    arg->accessoryInfo = itemID == -1 ? BMUserInfo::GetAccessoryInfo(Worn(EItemType::Accessory1)->ItemKey) : Spare(itemID);
    arg->flag = flag;
    return arg;
}

Ref<PopupBoxArg> AccessoryList()
{
    const auto arg = For<PBAccessoryList>();
    // The two list types are joined as bits, so one flag covers both accessory slots.
    arg->flag = ToInt(AccessoryListType::Accessory1) | ToInt(AccessoryListType::Accessory2);
    return arg;
}

Ref<PopupBoxArg> Fusion()
{
    const auto arg = Ref<PBAccessoryFusion>::Make();
    arg->accessoryUID = Spare(FineRing)->UID;
    return arg;
}

// Shows one accessory before and after its stats change. The second record is a clone, so
// reordering its effects leaves the first in its old order.
Ref<PopupBoxArg> Rolled()
{
    const auto arg = Ref<PBAccessoryStatChangeFix>::Make();
    arg->beforeAccessoryInfo = Spare(BestRing);
    arg->afterAccessoryInfo = arg->beforeAccessoryInfo->Clone();
    auto& stats = arg->afterAccessoryInfo->vecEffectInfo;
    // The first effect stays put and the rest are reversed: a, b, c, d becomes a, d, c, b. This
    // agrees with the locked slot 0 set below. The list needs at least one effect, since the range
    // starts one past its beginning.
    std::reverse(stats.begin() + 1, stats.end());
    arg->statChangeLockSlot = 0;
    arg->bVisibleStatChangeButton = true;
    return arg;
}

Ref<PopupBoxArg> StatTooltip()
{
    const auto arg = OfAccessory<PBAccessoryStatTooltipUI>();
    arg->position = {640, 460, 0};
    return arg;
}

// Converts the result of a function such as For or OfAccessory to the general Ref<PopupBoxArg>,
// giving it the same signature as the other functions in the table.
template<auto make> Ref<PopupBoxArg> Just()
{
    return make();
}

constexpr std::int32_t AllActions = 15;
constexpr std::int32_t LockAndEquip = 3;

// Variants of one type are told apart by the third entry. The high variant uses Sword + 2, which
// is item 10105. The last entry names its fields so that it can turn the overlay off without
// giving a variant.
const Popups popups{
    {"PopupBoxUnitItemEquipInfo"_popup, WeaponSlot<PBUnitItemEquipInfo>},
    {"PopupBoxUnitItemEquipInfo"_popup, Held<PBUnitItemEquipInfo, Sword>, "held"},
    {"PopupBoxUnitEquipChange"_popup, WeaponSlot<PBUnitEquipChange>},
    {"PopupBoxUnitEquipChange"_popup, WeaponSlot<PBUnitEquipChange, BareHero>, "bare"},
    {"PopupBoxUnitEquipEnhance"_popup, WornGradeUp},
    {"PopupBoxInventoryWeaponEnhance"_popup, Held<PBInventoryWeaponEnhance, Sword>},
    {"PopupBoxInventoryWeaponEnhance"_popup, Held<PBInventoryWeaponEnhance, Sword + 2>, "high"},
    {"PopupboxWeaponSelect"_popup, WeaponSelect},
    {"PopupboxLoadEquip"_popup, SavedGear},
    {"PopupboxAutoEquipSetSelect"_popup, Just<For<PBAutoEquipSetSelect>>},

    {"PopupboxExclusiveLookItemInfo"_popup, WornLook<PBExclusiveLookItemInfo>},
    {"PopupboxExclusiveLookItemList"_popup, WornLook<PBExclusiveLookItemList>},
    {"PopupboxExclusiveLookItemList"_popup, Just<For<PBExclusiveLookItemList, BareHero>>, "bare"},
    {"PopupboxExclusiveLookItemEnhance"_popup, WornLook<PBExclusiveLookItemEnhance>},
    {"PopupboxExclusiveLookItemFusion"_popup, Held<PBExclusiveLookItemFusion, Look>},
    {"PopupboxExclusiveLookItemEnhanceResult"_popup, LookResult<true>},
    {"PopupboxExclusiveLookItemEnhanceResult"_popup, LookResult<false>, "failed"},

    {"PopupBoxRuneUpgrade"_popup, WornRune<PBRuneGradeUp>},
    {"PopupBoxRuneChange"_popup, WornRune<PBRuneChange>},

    {"PopupboxAccessoryInfo"_popup, AccessoryInfo<-1, AllActions>},
    {"PopupboxAccessoryInfo"_popup, AccessoryInfo<BestRing, LockAndEquip>, "offered"},
    {"PopupboxAccessoryInfo"_popup, AccessoryInfo<MaterialPin, AllActions>, "material"},
    {"PopupboxAccessoryList"_popup, AccessoryList},
    {"PopupboxAccessoryFusion"_popup, Fusion},
    {"PopupboxAccessoryFusionSuccess"_popup, Just<OfAccessory<PBAccessoryFusionSccess>>},
    {"PopupboxAccessoryStatChange"_popup, Just<OfAccessory<PBAccessoryStatChange>>},
    {"PopupboxAccessoryStatChangeFix"_popup, Rolled},
    {.type = "PopupboxAccessoryStatTooltipUI"_popup, .argument = StatTooltip, .hasOverlay = false},
};

} // namespace

} // namespace Examples
