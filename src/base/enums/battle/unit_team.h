#pragma once

#include "engine/core/enum.h"

// The side that a unit fights on.
ENUM(UnitTeam, None = -1, Team1p = 0, Team2p = 1, Team3p = 2, Team4p = 3)
