#pragma once

#include "engine/core/fields.h"

// One point on the map of a roguelike run.
struct BRRoguelikePointRoute {
    std::int32_t StoryGroupID = -1;
    std::int32_t PointIndex = -1;
    std::int32_t PointType = -1;
    std::int32_t PointValue = 0;
    std::int32_t Clear = 0;
    std::int32_t CheckPoint = 0;

    FIELDS(StoryGroupID, PointIndex, PointType, PointValue, Clear, CheckPoint)
};
