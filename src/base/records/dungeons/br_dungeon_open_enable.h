#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// When a dungeon opens to the player, and when it was cleared.
struct BRDungeonOpenEnable {
    std::int32_t ContentsID = -1;
    std::int32_t DungeonID = -1;
    DateTime OpenEnableTime;
    DateTime ClearTime;

    FIELDS(ContentsID, DungeonID, OpenEnableTime, ClearTime)
};
