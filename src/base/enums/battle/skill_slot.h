#pragma once

#include "engine/core/enum.h"

// A hero's skills by slot.
ENUM(SkillSlot, None = -1, Chain1 = 0, Chain2 = 1, Chain3 = 2, ChainSkill = 3)
