#pragma once

#include "engine/core/fields.h"

// Three numbers; they carry the gauge of a gacha's relay points.
struct BRIntIntInt {
    std::int32_t first = 0;
    std::int32_t second = 0;
    std::int32_t third = 0;

    FIELDS(first, second, third)
};
