#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The rewards that pile up while the player is away.
struct BRDungeonAutoPlayInfo {
    std::int32_t DungeonID = -1;         // the dungeon that yields them
    std::int32_t RewardPeriodHours = 10; // for how long they pile up
    DateTime LastRewardDate;
    DateTime LastUpdateDate;

    FIELDS(DungeonID, RewardPeriodHours, LastRewardDate, LastUpdateDate)
};
