#pragma once

#include "engine/core/enum.h"

// The rankings that are rewarded by season.
ENUM(SeasonRankingType, None = 0, DemensionGap = 1, Arena = 2, TagArena = 3, WorldArena = 4, GuildRaid = 5)
