#pragma once

#include "engine/core/enum.h"

// Friend or foe.
ENUM(TeamType, None = -1, Ally = 0, Enermy = 1)
