#pragma once

#include "engine/core/enum.h"

// A hero's class.
ENUM(EUnitClass, A = 0, S = 1, SS = 2, SSS = 3)
