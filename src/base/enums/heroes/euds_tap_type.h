#pragma once

#include "engine/core/enum.h"

// The tabs of a hero's detail screen.
ENUM(EUDSTapType, EUnitInfo = 0, EGradeUp = 1, EEquip = 2, ERelic = 3, EAwaken = 4, ESkin = 5)
