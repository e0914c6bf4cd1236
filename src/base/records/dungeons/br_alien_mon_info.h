#pragma once

#include "engine/core/fields.h"

// The health of one monster of an alien dungeon.
struct BRAlienMonInfo {
    std::int32_t Pos = -1;
    std::int64_t HP = 0;
    std::int64_t InitHP = 0;

    FIELDS(Pos, HP, InitHP)
};
