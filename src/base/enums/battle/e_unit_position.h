#pragma once

#include "engine/core/enum.h"

// A unit's place in a party.
ENUM(EUnitPosition,
    None = -1,
    ECommander = 0,
    EFront_1 = 1,
    EFront_2 = 2,
    EBack_1 = 10,
    EBack_2 = 11,
    EBack_3 = 12,
    EBack_4 = 13,
    EBack_5 = 14)
