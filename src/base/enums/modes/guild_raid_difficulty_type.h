#pragma once

#include "engine/core/enum.h"

// The difficulties of a guild raid.
ENUM(GuildRaidDifficultyType, None = 0, Easy = 1, Normal = 2, Hard = 3)
