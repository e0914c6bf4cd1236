#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The season that is running for one kind of content.
struct BRSeasonValue {
    std::int32_t iSeasonType = -1; // a SeasonType
    std::int32_t iSeasonValue = -1;
    DateTime tmStartDate;
    DateTime tmEndDate;

    FIELDS(iSeasonType, iSeasonValue, tmStartDate, tmEndDate)
};
