#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// When the player last took the free summon of a gacha.
struct BRGachaSummonFreeEvent {
    std::int32_t GachaID = -1;
    DateTime ReqTime;

    FIELDS(GachaID, ReqTime)
};
