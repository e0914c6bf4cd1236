#pragma once

#include "base/enums/modes/contents_type.h"
#include "engine/core/fields.h"

// How the player likes to play one content.
struct BRContentsSettingData {
    ContentsType contentsTyype = ContentsType::Dungeon;
    bool autoChain = false;
    bool speed2X = false;

    FIELDS(contentsTyype, autoChain, speed2X)
};
