#pragma once

#include "engine/core/fields.h"

// A passive bonus of a roguelike run, and how often it is held.
struct BRRoguelikePassiveInfo {
    std::int32_t roguelikePassiveType = -1;
    std::int32_t countValue = 0;

    FIELDS(roguelikePassiveType, countValue)
};
