#pragma once

#include "engine/core/fields.h"

// One quest of a roguelike run.
struct BRRoguelikeQuestInfo {
    std::int32_t questUID = -1;
    std::int32_t state = 0;

    FIELDS(questUID, state)
};
