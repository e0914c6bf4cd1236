#pragma once

#include "engine/core/fields.h"

// The points gathered and spent by composing accessories of one rarity.
struct BRAccessoryComposeRelayPoint {
    std::int32_t AccessoryRare = 0;
    std::int32_t RelayPoint = 0;
    std::int32_t UseRelayPoint = 0;

    FIELDS(AccessoryRare, RelayPoint, UseRelayPoint)
};
