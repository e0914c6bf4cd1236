#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's state in the gacha event.
struct BRGachaEvent {
    std::int32_t Season = -1;
    std::int32_t GachaAddPoint = 0;
    std::int32_t GachaFreeRecvCount = 0;
    DateTime LastGachaFreeRecvTime;
    std::int32_t GachaInitCount = 0; // resets made
    DateTime LastGachaInitTime;

    FIELDS(Season, GachaAddPoint, GachaFreeRecvCount, LastGachaFreeRecvTime, GachaInitCount, LastGachaInitTime)
};
