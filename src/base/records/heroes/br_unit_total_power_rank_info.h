#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRPairInt2;

// The least total power that a hero needs for each rank.
struct BRUnitTotalPowerRankInfo {
    std::int32_t UnitID = -1;
    std::vector<Ref<BRPairInt2>> vecIndexMinTotalPower;

    FIELDS(UnitID, vecIndexMinTotalPower)
};
