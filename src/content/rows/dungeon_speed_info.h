#pragma once

#include "engine/core/fields.h"

// The two speeds of a battle.
struct DungeonSpeedInfo {
    float dungeonNormalSpeed = 1.4f;
    float dungeonHighSpeed = 2;

    FIELDS(dungeonNormalSpeed, dungeonHighSpeed)
};
