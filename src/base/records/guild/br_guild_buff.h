#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// A buff that a guild has bought.
struct BRGuildBuff {
    std::int32_t BuffUID = -1;
    std::int32_t PassiveID = -1;
    DateTime DurationTime; // when it runs out

    FIELDS(BuffUID, PassiveID, DurationTime)
};
