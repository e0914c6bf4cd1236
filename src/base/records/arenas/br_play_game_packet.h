#pragma once

#include "engine/core/fields.h"

// One step of a battle, packed into 64-bit words.
struct BRPlayGamePacket {
    std::vector<std::int64_t> data;

    FIELDS(data)
};
