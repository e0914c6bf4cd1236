#pragma once

#include "engine/core/enum.h"

// The goals that a stage can set.
ENUM(InstanceGoalType,
    None = 0,
    OnlyChain1 = 1,
    CountChain1 = 2,
    CountChain2 = 3,
    CountChain3 = 4,
    CountUnitDie = 5,
    CountTurn = 6)
