#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's summons from one gacha in one day.
struct BRGachaDaySummonsCount {
    std::int32_t GachaID = -1;
    std::int32_t SummonsCount = 0;
    std::int32_t Season = -1;
    DateTime LastSummonsTime;

    FIELDS(GachaID, SummonsCount, Season, LastSummonsTime)
};
