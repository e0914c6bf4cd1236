#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

#include <vector>

// The result of a battle in any of the arenas, as the battle scene receives it.
struct AreanResult {
    Ref<BRArenaResult> brAreanResult;
    std::vector<Ref<BRResourceInfo>> reward;
    std::vector<Ref<BRResourceInfo>> tireReward; // for reaching a new tier
    bool isReceiveFirstPlayReward = false;       // the reward for the day's first battle went to the mailbox
};
