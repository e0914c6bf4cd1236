#pragma once

#include "engine/core/enum.h"

// A hero's role in a party.
ENUM(EUnitRoleplayType,
    RoleplayType0 = 0,
    RoleplayType1 = 1,
    RoleplayType2 = 2,
    RoleplayType3 = 3,
    RoleplayType4 = 4,
    RoleplayType5 = 5)
