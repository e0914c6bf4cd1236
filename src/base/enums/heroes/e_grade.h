#pragma once

#include "engine/core/enum.h"

// The grades of heroes and items.
ENUM(EGrade,
    Grade_1 = 0,
    Grade_2 = 1,
    Grade_3 = 2,
    Grade_4 = 3,
    Grade_5 = 4,
    Grade_6 = 5,
    Grade_7 = 6,
    Grade_8 = 7,
    Grade_9 = 8,
    Grade_10 = 9)
