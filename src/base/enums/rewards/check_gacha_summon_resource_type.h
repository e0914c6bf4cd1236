#pragma once

#include "engine/core/enum.h"

// What an instant summon is paid with.
ENUM(CheckGachaSummonResourceType, None = 0, InstantSummon = 1, InstantDiamond = 2)
