#pragma once

#include "base/enums/heroes/e_item_type.h"
#include "engine/core/ref.h"

struct BRUnitEquipInfo;
struct BRUnitInfo;

// What a slot holds. Items and skins are owned by amount; the others piece by piece, and may move between their slots.
enum class SlotFamily { Other, Item, Skin, Artifact, SceneCard, Accessory };

// A hero's equipment slots. He wears one accessory, so its two slots count as one.
namespace BMUnit {

SlotFamily GetSlotFamily(EItemType slot);
bool IsEntryOfSlot(const BRUnitEquipInfo& entry, EItemType slot);
// None and -1 for an empty slot.
Ref<BRUnitEquipInfo> GetWornEntry(const BRUnitInfo& hero, EItemType slot);
std::int64_t GetWornKey(const BRUnitInfo& hero, EItemType slot);

} // namespace BMUnit
