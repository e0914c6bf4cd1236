#pragma once

#include "engine/core/enum.h"

// The tabs of the summon screen.
ENUM(EDimensionGachaTabItemType, None = -1, Hero = 0, PrimiumHero = 1, EquipItem = 2, Shop = 3)
