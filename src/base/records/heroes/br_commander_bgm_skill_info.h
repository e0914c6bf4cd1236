#pragma once

#include "engine/core/fields.h"

// One music skill of a commander.
struct BRCommanderBGMSkillInfo {
    std::int32_t CommanderID = -1;
    std::int32_t Group = 0;
    std::int32_t ID = -1;
    std::int32_t Level = 1;

    FIELDS(CommanderID, Group, ID, Level)
};
