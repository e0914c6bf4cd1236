/*
 * Pairs a 32-bit number with a string, both listed in FIELDS.
 */
#pragma once

#include "engine/core/fields.h"

struct BRPairIntString {
    std::int32_t first = 0;
    std::string second;

    FIELDS(first, second)
};
