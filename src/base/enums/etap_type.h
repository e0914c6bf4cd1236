#pragma once

#include "engine/core/enum.h"

// The tabs of the inventory.
ENUM(ETAP_TYPE, HERO_PIECE = 0, WEAPON = 1, ARTIPACT = 2, ETC = 3, RELIC = 4, ACCESSORY = 5, EXCLUSIVE_LOOK_ITEM = 6)
