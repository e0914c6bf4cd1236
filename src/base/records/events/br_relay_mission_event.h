#pragma once

#include "engine/core/fields.h"

// How far the player has come in the relay mission event.
struct BRRelayMissionEvent {
    std::int32_t EventID = -1;
    std::int32_t CurrentRewardGroup = -1;

    FIELDS(EventID, CurrentRewardGroup)
};
