#pragma once

#include "engine/core/enum.h"

// The animations of a hero's large portrait.
ENUM(UnitDetailSpineAniType,
    Wait = 0,
    S_Wait = 1,
    S_Tired = 2,
    S_Embarrassed = 3,
    S_Angry = 4,
    S_Sigh = 5,
    S_Smile = 6,
    S_Sneer = 7,
    S_Special = 8,
    BasicWait = 9,
    S_Awaken_Angry = 10,
    S_Awaken_Embarrassed = 11,
    S_Aawaken_Sigh = 12,
    S_Aawaken_Smile = 13,
    S_Aawaken_Tired = 14,
    S_Dark = 15,
    BasicTired = 16,
    BasicEmbarrassed = 17,
    BasicAngry = 18,
    BasicSigh = 19,
    BasicSmile = 20,
    Tired = 21,
    Embarrassed = 22,
    Angry = 23,
    Sigh = 24,
    Smile = 25)
