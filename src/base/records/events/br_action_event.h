/*
 * Counts a player's points in one event, for the day and in total, beside the list of its reward
 * steps.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRActionEventRewardState;

// The player's points in one action event.
struct BRActionEvent {
    std::int32_t EventUID = -1;
    std::int32_t DailySeason = -1;
    // Read this together with DailySeason, which tells the day it belongs to.
    std::int32_t DailyPoint = 0;
    std::int32_t TotalPoint = 0;
    std::vector<Ref<BRActionEventRewardState>> vecRewardState;
    DateTime tmEnd;

    FIELDS(EventUID, DailySeason, DailyPoint, TotalPoint, vecRewardState, tmEnd)
};
