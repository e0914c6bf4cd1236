/*
 * Carries a raid dungeon's season, clear state and monster health, the last both per monster and
 * as two 64-bit totals. Nothing here recomputes the totals, so code that changes vecMonInfo has to
 * keep them in step.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRGuildRaidMonsterHP;

// The state of one guild raid dungeon.
struct BRGuildRaid {
    std::int32_t DungeonID = -1;
    std::int32_t Season = -1;
    std::int32_t SeasonOpenCount = 0;
    std::int32_t ClearFlag = 0;
    std::int32_t PlayMemberCount = 0;
    DateTime tmClear;
    std::vector<Ref<BRGuildRaidMonsterHP>> vecMonInfo;
    std::int64_t NowMonsterHP = 0; // of all monsters together
    std::int64_t InitMonsterHP = 0;

    FIELDS(DungeonID, Season, SeasonOpenCount, ClearFlag, PlayMemberCount, tmClear, vecMonInfo, NowMonsterHP, InitMonsterHP)
};
