#pragma once

#include "engine/core/enum.h"

// The state of repeated battles.
ENUM(ERepeatStatus, None = 0, Repeat = 1, RepeatStop = 2)
