#pragma once

#include "engine/core/fields.h"

// The health of one monster of a guild raid.
struct BRGuildRaidMonsterHP {
    std::int32_t Position = -1;
    std::int64_t HP = 0;
    std::int64_t InitHP = 0;

    FIELDS(Position, HP, InitHP)
};
