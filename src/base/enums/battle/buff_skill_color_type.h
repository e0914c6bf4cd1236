#pragma once

#include "engine/core/enum.h"

// The colour of a buff's text in battle.
ENUM(BuffSkillColorType, None = 0, Green = 1, Red = 2)
