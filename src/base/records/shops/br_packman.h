/*
 * Holds a merchant's level, reset time and goods. The goods are Refs, so copies of this record
 * share them.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRPackmanGoods;

// A travelling merchant.
struct BRPackman {
    std::int32_t NpcUID = -1;
    std::int32_t Level = 0;
    DateTime tmReset;
    std::vector<Ref<BRPackmanGoods>> vecGoods;

    FIELDS(NpcUID, Level, tmReset, vecGoods)
};
