#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRUnitEquipInfo;
struct BRUnitInfo;
struct ItemInfo;

namespace BromExtentions {

// Whether the record is an empty one.
bool IsNone(const BRResourceInfo& resource);

// What an equipment slot holds: as a resource, which is empty when the player no longer owns it; and as its table row, or none.
Ref<BRResourceInfo> ToBRResourceInfo(const BRUnitEquipInfo& slot);
Ref<const ItemInfo> ToItemInfo(const BRUnitEquipInfo& slot);

} // namespace BromExtentions
