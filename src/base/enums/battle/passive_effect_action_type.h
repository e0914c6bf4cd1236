#pragma once

#include "engine/core/enum.h"

// When a passive skill's effect is applied.
ENUM(PassiveEffectActionType, Delay = 0, Immediate = 1)
