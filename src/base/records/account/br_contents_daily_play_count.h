#pragma once

#include "engine/core/fields.h"

// How often a content was played in one day.
struct BRContentsDailyPlayCount {
    std::int32_t ContentsID = -1;
    std::int32_t Season = -1;
    std::int32_t PlayCount = 0;

    FIELDS(ContentsID, Season, PlayCount)
};
