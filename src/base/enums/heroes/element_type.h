#pragma once

#include "engine/core/enum.h"

// A unit's element. Texts call Water ice and Tree nature.
ENUM(ElementType, None = 0, Fire = 1, Water = 2, Tree = 3, Light = 4, Dark = 5)
