#pragma once

#include "engine/core/fields.h"

// The player's summons from a choice cube, and the hero chosen.
struct BRGachaChoiceCubeInfo {
    std::int32_t season = -1;
    std::int32_t gachaID = -1;
    std::int32_t summonCount = 0;
    std::int32_t summonHeroID = -1;

    FIELDS(season, gachaID, summonCount, summonHeroID)
};
