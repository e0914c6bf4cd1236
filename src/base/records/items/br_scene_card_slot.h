#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// A slot of the workshop: what it makes and when it is done.
struct BRSceneCardSlot {
    std::int32_t SlotIndex = -1;
    std::int32_t ResultSceneCardID = -1;
    std::int32_t ResultArtifactID = -1;
    DateTime tmEndTime;

    FIELDS(SlotIndex, ResultSceneCardID, ResultArtifactID, tmEndTime)
};
