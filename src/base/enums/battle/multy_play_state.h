#pragma once

#include "engine/core/enum.h"

// What the game server takes the player to be doing. Other numbers occur and have no name.
ENUM(MultyPlayState, ProcessPlaying = 4, PracticeProcessPlaying = 6, WorldRaidGameRoom = 9)
