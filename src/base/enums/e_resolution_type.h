#pragma once

#include "engine/core/enum.h"

// How the picture is fitted to the screen.
ENUM(EResolutionType, NONE = 0, FLEX = 1, FIX = 2)
