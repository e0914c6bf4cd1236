#pragma once

#include "engine/core/fields.h"

// A chapter of the story album.
struct DungeonScenarioAlbum {
    std::int32_t Index = 0;
    std::int32_t ScenarioID = 0;
    std::int32_t NameID = 0;
    std::int32_t chapter_img = 0;
    std::int32_t OpenDungeonID = -1; // open once that has been cleared; -1 is always open

    FIELDS(Index, ScenarioID, NameID, chapter_img, OpenDungeonID)
};
