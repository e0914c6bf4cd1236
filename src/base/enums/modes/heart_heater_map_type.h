#pragma once

#include "engine/core/enum.h"

// The kinds of node on a heart heater map.
ENUM(HeartHeaterMapType,
    None = -1,
    Start = 0,
    NormalDungeon = 1,
    BossDungeon = 2,
    FlameDungeon = 3,
    ChillnessDungeon = 4,
    NatureDungeon = 5,
    ChaosDungeon = 6,
    HeroDungeon = 7,
    Recurrection = 8,
    Reward = 9,
    End = 10)
