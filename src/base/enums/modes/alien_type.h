#pragma once

#include "engine/core/enum.h"

// The two kinds of alien dungeon.
ENUM(AlienType, NORMAL_BOSS = 0, WORLD_BOSS = 1)
