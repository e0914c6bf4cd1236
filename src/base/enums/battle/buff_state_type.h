#pragma once

#include "engine/core/enum.h"

// The groups that buffs are sorted into.
ENUM(BuffStateType,
    Buff = 0,
    Debuff = 1,
    Stigma = 2,
    DotHeal = 3,
    DotDamage = 4,
    CountBuff = 5,
    CountDebuff = 6,
    Absolute = 7,
    AbsoluteTurn = 8,
    AbsoluteDebuff = 9,
    AbsoluteDebuffTurn = 10,
    StigmaOverlapEffect = 11,
    CountTurnBuff = 12,
    TickBuff = 13)
