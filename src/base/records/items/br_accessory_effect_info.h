#pragma once

#include "engine/core/fields.h"

// One stat slot of an accessory.
struct BRAccessoryEffectInfo {
    std::int64_t AccessoryUID = -1;
    std::int32_t SlotNum = -1;
    std::int32_t StatTypeID = -1;
    float StatEffectValue = -1.0f;

    FIELDS(AccessoryUID, SlotNum, StatTypeID, StatEffectValue)
};
