#pragma once

#include "engine/core/enum.h"

// The condition under which one part of a skill acts.
ENUM(UnitSkillConditionType,
    None = 0,
    Critical = 1,
    Die = 2,
    BurnStateTargetAttack = 3,
    AttackerHPUnder50 = 4,
    AttackerHPMoreThan50 = 5,
    CheckBuff = 6,
    SturnStateTargetAttack = 7,
    AttackerHPUnder = 8,
    AttackerHPMoreThan = 9,
    DieNone = 10,
    DebuffCountLT = 11,
    DebuffCountMT = 12)
