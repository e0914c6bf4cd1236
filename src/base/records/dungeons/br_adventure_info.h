#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// A dungeon that is being repeated while the player does something else.
struct BRAdventureInfo {
    std::int32_t DungeonID = -1;
    std::int32_t RepeatCount = -1;
    std::int32_t OnePlayTimeSec = -1;
    DateTime StartTime;
    DateTime EndTime;

    FIELDS(DungeonID, RepeatCount, OnePlayTimeSec, StartTime, EndTime)
};
