#pragma once

#include "engine/core/enum.h"

// How a new list of arena opponents is paid for.
ENUM(ArenaMatchUserResetType, FreeChange = 0, UseCostChange = 1)
