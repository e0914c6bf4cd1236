#pragma once

#include "engine/core/fields.h"

// A uid and a number that belongs to it.
struct BRPairInt64Int {
    std::int64_t first = 0;
    std::int32_t second = 0;

    FIELDS(first, second)
};
