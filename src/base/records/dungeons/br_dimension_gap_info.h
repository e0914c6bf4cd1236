/*
 * Keeps a run in one record: the day's score, the current stage, and lists for the stage results,
 * the heroes and the monsters. A fresh record has no stage, a party open to change and empty
 * lists.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRDimensionGapStageInfo;
struct BRDimensionGapStageMonsterInfo;
struct BRDimensionGapUnitInfo;

// The player's dimension gap run.
struct BRDimensionGapInfo {
    std::int32_t GroupID = -1;
    std::int32_t SeasonDaily = -1;
    std::int32_t DailyScore = 0;
    std::int32_t DungeonID = -1; // the current stage
    bool IsChangeParty = true;   // the party may still be changed
    DateTime tmUpdateTime;
    bool IsAllClear = false;
    std::vector<Ref<BRDimensionGapStageInfo>> vecStageInfo;
    std::vector<Ref<BRDimensionGapUnitInfo>> vecUnitInfo;
    // Match an entry by DungeonID and Index together, since monsters of different stages can share
    // an index.
    std::vector<Ref<BRDimensionGapStageMonsterInfo>> vecMonsterInfo;

    FIELDS(GroupID, SeasonDaily, DailyScore, DungeonID, IsChangeParty, tmUpdateTime, IsAllClear, vecStageInfo, vecUnitInfo,
           vecMonsterInfo)
};
