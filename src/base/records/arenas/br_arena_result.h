/*
 * Carries the outcome of a fight with the match points and grade before and after it, all 0 until
 * filled.
 */
#pragma once

#include "engine/core/fields.h"

// What an arena battle changed.
struct BRArenaResult {
    std::int32_t iWinLose = 0;
    std::int32_t iBeforeMatchPoint = 0;
    std::int32_t iAfterMatchPoint = 0;
    std::int32_t iBeforeGrade = 0;
    std::int32_t iAfterGrade = 0;

    FIELDS(iWinLose, iBeforeMatchPoint, iAfterMatchPoint, iBeforeGrade, iAfterGrade)
};
