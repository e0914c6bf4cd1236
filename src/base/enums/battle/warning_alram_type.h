#pragma once

#include "engine/core/enum.h"

// The warnings that a battle shows.
ENUM(WarningAlramType, None = 0, ActiveSkill = 1, WaitSkillTurn = 2)
