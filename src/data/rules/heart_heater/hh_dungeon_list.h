#pragma once

#include "engine/core/fields.h"

// A battle of the heart heater.
struct HHDungeonList {
    std::int32_t dungeonID = 0;
    std::int32_t maxWave = 0;
    std::int32_t titleID = 0;
    std::int32_t subtitleID = 0;
    std::int32_t StoryGroup = 0;

    FIELDS(dungeonID, maxWave, titleID, subtitleID, StoryGroup)
};
