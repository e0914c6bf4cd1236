#pragma once

#include "engine/core/enum.h"

// The sound of a hit, by weapon.
ENUM(DamageAttackSoundType, mute = 0, strike = 1, stab = 2, shot = 3, slash = 4, tighten = 5, chop = 6, lash = 7)
