#pragma once

#include "engine/core/enum.h"

// The two reward tracks of the hero pass.
ENUM(HeroPass2RewardType, Normal = 0, Speicial = 1)
