#pragma once

#include "engine/core/enum.h"

// How far a match between players has come.
ENUM(MachPvPState, Loading = 0, Playing = 1, LoadingReady = 2, PlayingReady = 3)
