#pragma once

#include "engine/core/enum.h"

// The places in the list of arena opponents.
ENUM(PvPMatchPlayerIndex,
    MatchPlayerIndex_1 = 0,
    MatchPlayerIndex_2 = 1,
    MatchPlayerIndex_3 = 2,
    MatchPlayerIndex_4 = 3)
