#pragma once

#include "engine/core/enum.h"

// Whether a reward of the hero pass can be taken.
ENUM(HeroPass2RewardRecevingState, None = 0, InProgress = 1, CanReceive = 2, CanReceiveNow = 3, Received = 4)
