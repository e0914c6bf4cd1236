#pragma once

#include "engine/core/fields.h"

// A number and an amount that belongs to it.
struct BRPairIntInt64 {
    std::int32_t first = 0;
    std::int64_t second = 0;

    FIELDS(first, second)
};
