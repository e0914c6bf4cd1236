#pragma once

#include "engine/core/enum.h"

// The kinds of skill.
ENUM(UnitSkillType, ChainSkill = 0, PassiveSkill = 1, SpecialSkill = 2)
