#pragma once

#include "engine/core/fields.h"

// Two numbers; the call or record that carries them gives them their meaning.
struct BRPairInt2 {
    std::int32_t first = 0;
    std::int32_t second = 0;

    FIELDS(first, second)
};
