#pragma once

#include "engine/core/enum.h"

// Whether a player counts as new, returning or neither.
ENUM(UserCondition, Event1003_Condition_Old = 0, Event1003_Condition_New = 1, Event1003_Condition_Return = 2)
