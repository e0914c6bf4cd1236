#pragma once

#include "engine/core/fields.h"

// One of the counters that missions and achievements are measured by.
struct BRCollectionInfo {
    std::int32_t Type1 = -1; // a CollectionType
    std::int32_t Type2 = -1; // sub keys, -1 when unused
    std::int32_t Type3 = -1;
    std::int64_t Value1 = 0;

    FIELDS(Type1, Type2, Type3, Value1)
};
