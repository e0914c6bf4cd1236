#pragma once

#include "engine/core/enum.h"

// The stats that count towards a hero's combat power.
ENUM(RoleStatPointType,
    Atk_1_0 = 100,
    Def_1_1 = 101,
    HP_1_2 = 102,
    Critical_1_3 = 103,
    CriticalDamage_1_4 = 104,
    Atk_2_0 = 200,
    Def_2_1 = 201,
    HP_2_2 = 202,
    Critical_2_3 = 203,
    CriticalDamage_2_4 = 204,
    Atk_3_0 = 300,
    Def_3_1 = 301,
    HP_3_2 = 302,
    Critical_3_3 = 303,
    CriticalDamage_3_4 = 304,
    Atk_4_0 = 400,
    Def_4_1 = 401,
    HP_4_2 = 402,
    Critical_4_3 = 403,
    CriticalDamage_4_4 = 404,
    Atk_5_0 = 500,
    Def_5_1 = 501,
    HP_5_2 = 502,
    Critical_5_3 = 503,
    CriticalDamage_5_4 = 504)
