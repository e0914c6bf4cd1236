#pragma once

#include "engine/core/enum.h"

// Where on the battlefield a party stands.
ENUM(UnitPositionType, Left = 0, Right = 1, Center = 2)
