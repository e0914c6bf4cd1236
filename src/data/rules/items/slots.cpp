/*
 * Finds what a hero wears by searching his list of equipment entries. GetWornKey asks
 * GetWornEntry, whose search tests each entry with IsEntryOfSlot, and that test relies on
 * GetSlotFamily to treat both accessory slots as one.
 */
#include "data/rules/items/slots.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"

namespace BMUnit {

SlotFamily GetSlotFamily(EItemType slot)
{
    using enum EItemType;
    switch (slot) {
    case Weapon:
    case Armor:
    case Gloves:
    case Boots:
    case Accessories:
    case ExclusiveLook: return SlotFamily::Item;
    case Skin: return SlotFamily::Skin;
    case ArtifactWeapon:
    case ArtifactArmor: return SlotFamily::Artifact;
    case SceneCardSlot1:
    case SceneCardSlot2:
    case SceneCardSlot3: return SlotFamily::SceneCard;
    case Accessory1:
    case Accessory2: return SlotFamily::Accessory;
    default: return SlotFamily::Other;
    }
}

bool IsEntryOfSlot(const BRUnitEquipInfo& entry, EItemType slot)
{
    // An entry stored under Accessory2 also answers for Accessory1. Outside that family the types
    // must be equal, so SceneCardSlot1 does not match SceneCardSlot2.
    const auto own = static_cast<EItemType>(entry.ItemType);
    return own == slot || (GetSlotFamily(own) == SlotFamily::Accessory && GetSlotFamily(slot) == SlotFamily::Accessory);
}

Ref<BRUnitEquipInfo> GetWornEntry(const BRUnitInfo& hero, EItemType slot)
{
    // Entries with key -1 are passed over, so an empty first accessory slot does not hide a piece
    // in the second.
    return FindFirst(hero.vecEquipInfo,
                     [slot](const BRUnitEquipInfo& entry) { return entry.ItemKey != -1 && IsEntryOfSlot(entry, slot); });
}

std::int64_t GetWornKey(const BRUnitInfo& hero, EItemType slot)
{
    const auto entry = GetWornEntry(hero, slot);
    return entry ? entry->ItemKey : -1;
}

} // namespace BMUnit
