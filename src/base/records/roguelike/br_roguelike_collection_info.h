#pragma once

#include "engine/core/fields.h"

// Something that a roguelike run has collected, keyed like a resource.
struct BRRoguelikeCollectionInfo {
    std::int64_t Type1 = -1;
    std::int64_t Type2 = -1;
    std::int64_t Type3 = -1;
    std::int64_t Value1 = 0;

    FIELDS(Type1, Type2, Type3, Value1)
};
