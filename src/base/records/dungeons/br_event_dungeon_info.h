#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BREventDungeonMonInfo;

// What is left of an event dungeon's monsters in a season.
struct BREventDungeonInfo {
    std::int32_t Season = -1;
    std::int32_t DungeonID = -1;
    std::vector<Ref<BREventDungeonMonInfo>> vecMonInfo;

    FIELDS(Season, DungeonID, vecMonInfo)
};
