#pragma once

#include "engine/core/fields.h"

// One node of a hero's awakening tree.
struct BRAwakenInfo {
    std::int64_t UnitUID = -1;
    std::int32_t AwakenID = -1;
    std::int32_t State = -1;

    FIELDS(UnitUID, AwakenID, State)
};
