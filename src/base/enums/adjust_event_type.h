#pragma once

#include "engine/core/enum.h"

// The milestones that are reported for attribution.
ENUM(AdjustEventType,
    AdjustEvent0 = 0,
    AdjustEvent1 = 1,
    AdjustEvent2 = 2,
    AdjustEvent3 = 3,
    AdjustEvent6 = 6,
    AdjustEvent9 = 9,
    AdjustEvent15 = 15,
    AdjustEvent21 = 21,
    AdjustEvent22 = 22,
    AdjustEvent23 = 23,
    AdjustEvent24 = 24,
    AdjustEvent25 = 25,
    AdjustEvent26 = 26,
    AdjustEvent27 = 27,
    AdjustEvent28 = 28,
    AdjustEvent29 = 29,
    AdjustEvent30 = 30,
    AdjustEvent31 = 31,
    AdjustEvent32 = 32)
