#pragma once

#include "engine/core/enum.h"

// Whether a mail was read and its gift taken.
ENUM(PostState, State_NotRead = 0, State_Read = 1, State_Rewarded = 2)
