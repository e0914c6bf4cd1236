#pragma once

#include "engine/core/fields.h"

// The day on which a hero dungeon was last cleared.
struct BRHeroDungeonClearInfo {
    std::int32_t DungeonID = -1;
    std::int32_t ClearDailySeason = -1;

    FIELDS(DungeonID, ClearDailySeason)
};
