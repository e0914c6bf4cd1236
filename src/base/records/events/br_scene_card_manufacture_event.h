#pragma once

#include "engine/core/fields.h"

// The player's purchases in one event of the workshop.
struct BRSceneCardManufactureEvent {
    std::int32_t EventCreateID = -1;
    std::int32_t BuyCount = 0;
    std::int32_t SeasonCount = -1;

    FIELDS(EventCreateID, BuyCount, SeasonCount)
};
