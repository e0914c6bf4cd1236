#pragma once

#include "engine/core/enum.h"

// How hard a hit sounds.
ENUM(DamageAttackSoundIntensityType, weak = 0, middle = 1, strong = 2)
