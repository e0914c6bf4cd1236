#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// When the player took the reward of a select gacha.
struct BRSelectGacha {
    std::int32_t GachaID = -1;
    DateTime RecvTime;

    FIELDS(GachaID, RecvTime)
};
