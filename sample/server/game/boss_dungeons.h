#pragma once

#include "base/record_lists.h"
#include "engine/core/date_time.h"
#include "engine/core/fields.h"

namespace Server {

// An account's best win against one boss: on the highest floor, there in the fewest turns, and then with the fewest blocks.
struct BestBossWin {
    std::int32_t groupID = -1;
    std::int32_t dungeonID = -1;
    std::int32_t floor = 0;
    std::int32_t turns = 0;
    std::int32_t blocks = 0;
    std::int32_t power = 0;
    std::vector<std::int32_t> heroIDs;
    DateTime time;

    FIELDS(groupID, dungeonID, floor, turns, blocks, power, heroIDs, time)
};

// For the rankings: Own<BestBossWins>().
struct BestBossWins {
    std::vector<Ref<BestBossWin>> wins;

    FIELDS(wins)
};

} // namespace Server
