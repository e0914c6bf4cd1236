#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// One reward slot of the gacha event.
struct BRGachaEventReward {
    std::int32_t Index = -1;
    Ref<BRResourceInfo> Reward;

    FIELDS(Index, Reward)
};
