#pragma once

#include "engine/core/enum.h"

// What one part of a skill asks of its target.
ENUM(UnitSkillDefConditionType,
    None = 0,
    Debuff = 2,
    RollType = 3,
    CheckBuff = 4,
    CompareHighCurrentHP = 5,
    CompareLowCurrentHP = 6,
    CompareHighMaxHP = 7,
    CompareLowMaxHP = 8,
    CompareHighAP = 9,
    DefHPUnder = 10,
    DefHPMoreThan = 11,
    DebuffCountLT = 12,
    CheckShootCount = 13,
    IsBoss = 14,
    ElimentalType = 15,
    ContainBuff = 16,
    NotContainBuff = 17,
    ElementLose = 18,
    ElementDrow = 19,
    ElementWin = 20,
    DebuffCountMT = 21,
    IsHero = 22,
    IsNotBoss = 23)
