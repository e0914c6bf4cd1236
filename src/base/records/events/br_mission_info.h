#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The player's state of one mission.
struct BRMissionInfo {
    std::int32_t Season = -1;
    std::int32_t ID = -1;
    std::int32_t Type = -1;                 // a MissionType
    std::int64_t StartCollectionValue = -1; // what its counter stood at when it began
    bool IsReceived = false;
    DateTime tmRegDate;

    FIELDS(Season, ID, Type, StartCollectionValue, IsReceived, tmRegDate)
};
