#pragma once

#include "engine/core/enum.h"

// The phases of a season of guild wars.
ENUM(GuildWarsSeasonType, Wait = 0, Apply = 1, War = 2, Search = 3)
