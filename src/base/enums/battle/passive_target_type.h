#pragma once

#include "engine/core/enum.h"

// Whom a passive skill acts on.
ENUM(PassiveTargetType,
    TargetMe = 0,
    TargetRoleType = 1,
    TargetGroupID = 2,
    TargetAllyUnit = 3,
    TargetEnermyUnit = 4,
    TargetTeamAlly = 5,
    TargetTeamEnermy = 6,
    TargetElimentalType = 7)
