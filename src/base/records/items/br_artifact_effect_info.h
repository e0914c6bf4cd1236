#pragma once

#include "engine/core/fields.h"

// One stat slot of an artifact.
struct BRArtifactEffectInfo {
    std::int64_t ArtifactUID = -1; // -1 for a slot that is not the artifact's own
    std::int32_t SlotNum = -1;
    std::int32_t StatTypeID = -1;
    float StatEffectValue = -1.0f;
    std::int32_t UseUpgradePoint = 0;

    FIELDS(ArtifactUID, SlotNum, StatTypeID, StatEffectValue, UseUpgradePoint)
};
