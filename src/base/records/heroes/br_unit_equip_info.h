#pragma once

#include "engine/core/fields.h"

// One slot of a hero's equipment.
struct BRUnitEquipInfo {
    std::int64_t UnitUID = -1;
    std::int32_t ItemType = -1; // an EItemType
    std::int64_t ItemKey = -1;  // uid of an artifact, scene card or accessory; else an item's id; -1 when empty

    FIELDS(UnitUID, ItemType, ItemKey)
};
