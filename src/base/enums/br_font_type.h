#pragma once

#include "engine/core/enum.h"

// The fonts that a label can use.
ENUM(BRFontType,
    ENone = 0,
    ESystem = 1,
    ETitle = 2,
    EDescript = 3,
    EButton = 4,
    EStyle = 5,
    EDamage = 6,
    Number = 7,
    EBuffEffect = 8,
    EButtonENG = 9,
    EButtonENGShadow = 10,
    EButtonENGLine = 11)
