#pragma once

#include "engine/core/fields.h"

// An awakening stat that holds for the whole account.
struct BRAwakenStat {
    std::int32_t AwakenStatID = -1;
    std::int32_t State = -1;

    FIELDS(AwakenStatID, State)
};
