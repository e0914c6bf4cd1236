#pragma once

#include "engine/core/enum.h"

// The contents that run in seasons.
ENUM(SeasonType,
    Daily = 1,
    Weekly = 2,
    HeartHeater = 3,
    GuildWars = 4,
    GuildRaid = 5,
    WorldArena = 6,
    Arena = 7,
    TagArena = 8,
    Monthly = 9)
