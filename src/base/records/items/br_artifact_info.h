#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRArtifactEffectInfo;
struct BRResourceInfo;

// An artifact that the player owns.
struct BRArtifactInfo {
    std::int64_t UID = -1;
    std::int32_t ID = -1;
    std::int32_t MaterialEXP = 0; // gathered from materials
    std::int32_t UniqueRandEffectID = -1;
    std::int32_t EnchantLevel = 0;
    std::vector<Ref<BRArtifactEffectInfo>> vecEffectInfo;
    std::int64_t EquipUnitUID = -1; // the hero who wears it, or -1
    std::int32_t LockEnable = 0;

    FIELDS(UID, ID, MaterialEXP, UniqueRandEffectID, EnchantLevel, vecEffectInfo, EquipUnitUID, LockEnable)

    // A copy with stat slots of its own; the Clone of a Ref shares them.
    Ref<BRArtifactInfo> Clone() const;
    // The points spent on its own slots.
    std::int32_t GetUpgradePoint() const;
    // Its values are the uid and the enchant level.
    Ref<BRResourceInfo> ToBRResource() const;
};
