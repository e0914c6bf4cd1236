#pragma once

#include "engine/core/enum.h"

// A commander's skills by slot.
ENUM(ECOMMANDER_SKILL_INDEX, ACTIVE_SKILL = 1, PASSIVE_SKILL1 = 2, PASSIVE_SKILL2 = 3, PASSIVE_SKILL3 = 4)
