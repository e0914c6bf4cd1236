#pragma once

#include "engine/core/fields.h"

// The health of one monster of an event dungeon.
struct BREventDungeonMonInfo {
    std::int32_t Pos = -1;
    std::int64_t HP = -1;
    std::int64_t InitHP = -1;

    FIELDS(Pos, HP, InitHP)
};
