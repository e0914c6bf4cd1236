#pragma once

#include "engine/core/enum.h"

// Whether a battle is played with chain blocks or by rhythm.
ENUM(InGameMode, ChainMode = 0, RhythmMode = 1)
