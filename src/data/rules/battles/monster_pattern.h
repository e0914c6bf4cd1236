#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

// When a monster uses which skill. Every monster counts on its own copies of the table's rows.
struct MonsterPattern {
    std::int32_t monsterPatternID = 0;
    std::int32_t turnCycle = 0;
    std::int32_t currentTurnCycle = 0;
    std::int32_t waitTurn = 0;
    std::int32_t priority = 0;
    std::int32_t currentCount = 0;
    std::int32_t maxCount = 0;
    std::int32_t conditionType = 0;
    float conditionValue = 0;
    float conditionValue2 = 0;
    std::int32_t patternType = 0;
    std::int32_t patternValue = 0;

    // In the order of a step packet.
    FIELDS(monsterPatternID, waitTurn, turnCycle, currentTurnCycle, priority, currentCount, maxCount, conditionType,
           conditionValue, conditionValue2, patternType, patternValue)

    Ref<MonsterPattern> CopyValue() const { return Ref<MonsterPattern>::Of(*this); }
};
