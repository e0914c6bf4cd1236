#pragma once

#include "engine/core/enum.h"

// The state of a defence slot in a guild war.
ENUM(GuildWarsIndexType, NONE = -1, Attack_Possible = 0, Attack_Proceeding = 1, Attack_Win = 2, Attack_Lose = 3)
