#pragma once

#include "engine/core/fields.h"

// A hero that the player has already used in this guild war.
struct BRGuildWarsUnit {
    std::int64_t GuildUID = -1;
    std::int32_t Season = -1;
    std::int32_t UnitID = -1;

    FIELDS(GuildUID, Season, UnitID)
};
