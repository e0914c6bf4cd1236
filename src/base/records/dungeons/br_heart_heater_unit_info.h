#pragma once

#include "engine/core/fields.h"

// The health that a unit carries from one heart heater fight to the next.
struct BRHeartHeaterUnitInfo {
    std::int64_t unitUIDorPos = -1; // a hero's uid or a monster's position
    std::int64_t unitHP = 0;
    std::int64_t unitMaxHP = 0;
    bool isDie = false;

    FIELDS(unitUIDorPos, unitHP, unitMaxHP, isDie)
};
