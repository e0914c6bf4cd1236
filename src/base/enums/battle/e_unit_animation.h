#pragma once

#include "engine/core/enum.h"

// A unit's animations in battle. A member's name is the animation's name.
ENUM(EUnitAnimation,
    Attack1 = 0,
    Attack2 = 1,
    Attack3 = 2,
    Skill = 3,
    PlayWait = 4,
    Shoot = 5,
    Dash = 6,
    Die = 7,
    Entry = 8,
    Resurrection = 9,
    Win = 10,
    Lose = 11,
    Attack5 = 13, // only of the bosses behind a raid
    Wait = 24,
    Ignore = 25)
