#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The rewards taken in one day for one kind of advertisement.
struct BRAdvertisingReward {
    std::int32_t AdvertisingType = -1; // an AdvertisingType
    std::int32_t RewardCount = -1;
    std::int32_t Season = -1;
    DateTime LastRecvDate;

    FIELDS(AdvertisingType, RewardCount, Season, LastRecvDate)
};
