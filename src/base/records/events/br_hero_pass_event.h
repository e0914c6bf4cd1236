#pragma once

#include "engine/core/fields.h"

// The player's state in one hero pass.
struct BRHeroPassEvent {
    std::int32_t passType = -1;
    std::int32_t Season = -1;
    std::int32_t RecvNormalReward = -1; // index of the last reward taken on each track
    std::int32_t RecvSpecialReward = -1;

    FIELDS(passType, Season, RecvNormalReward, RecvSpecialReward)
};
