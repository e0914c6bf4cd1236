#pragma once

#include "engine/core/enum.h"

// The ways in which a unit's health changes.
ENUM(ChangetHPType, None = 0, Damage = 1, Heal = 2)
