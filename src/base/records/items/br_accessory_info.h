#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAccessoryEffectInfo;
struct BRResourceInfo;

// An accessory that the player owns.
struct BRAccessoryInfo {
    std::int64_t UID = -1;
    std::int32_t ID = -1;
    std::vector<Ref<BRAccessoryEffectInfo>> vecEffectInfo;
    std::int64_t EquipUnitUID = -1; // the hero who wears it, or -1
    std::int32_t LockEnable = 0;

    FIELDS(UID, ID, vecEffectInfo, EquipUnitUID, LockEnable)

    // A copy with stat slots of its own; the Clone of a Ref shares them.
    Ref<BRAccessoryInfo> Clone() const;
    // Its value is the uid.
    Ref<BRResourceInfo> ToBRResource() const;
};
