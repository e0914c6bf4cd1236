#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The idle rewards that were collected early in one day.
struct BRDungeonAutoPlayFastReward {
    std::int32_t Season = -1;
    std::int32_t FastRewardRecvCount = -1;
    DateTime LastRecvTime;

    FIELDS(Season, FastRewardRecvCount, LastRecvTime)
};
