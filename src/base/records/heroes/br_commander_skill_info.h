#pragma once

#include "engine/core/fields.h"

// One skill slot of a commander.
struct BRCommanderSkillInfo {
    std::int32_t CommanderID = -1;
    std::int32_t Slot = 0;
    std::int32_t ID = -1;
    std::int32_t Level = 1;

    FIELDS(CommanderID, Slot, ID, Level)
};
