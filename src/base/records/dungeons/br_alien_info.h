#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The state of the player's search for alien dungeons.
struct BRAlienInfo {
    std::int32_t NextAlienDungeonID = -1;
    std::int32_t DetectFailCount = 0;
    std::int32_t OpenFailCount = 0;
    DateTime tmLastDetect;
    DateTime tmLastTrial;
    std::int32_t DetectMonState = 0;

    FIELDS(NextAlienDungeonID, DetectFailCount, OpenFailCount, tmLastDetect, tmLastTrial, DetectMonState)
};
