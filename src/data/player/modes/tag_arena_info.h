#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/pvp_match_player_index.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"
#include "engine/flow/stream.h"

struct BRArenaInfo;
struct BRArenaMatchUser;
struct BRRankingInfo;
struct BRUnitInfo;

// The player's standing in the tag arena, and the offered opponents.
struct TagArenaInfo {
    Reactive<std::int32_t> selectTagArenaMatchUserUID{-1}; // the selected opponent's account
    Ref<BRRankingInfo> userTagPVPRankInfo;
    Ref<BRArenaInfo> userArenaInfo;
    std::vector<Ref<BRArenaMatchUser>> userTagArenaMatchUser;

    TagArenaInfo();

    Ref<BRArenaMatchUser> GetCurrentTagPvPMatchUserInfo() const;
    // A hero of the selected opponent. While an event fixes the level, a copy at that level.
    Ref<BRUnitInfo> GetCurrentTagArenaMatchUserPartyInfo(std::int32_t partyType, EUnitPosition position) const;

    // The nearest of them to the left or right of the selected one: find it, select it.
    Ref<BRArenaMatchUser> GetChangeTagPvPMatchUser(bool left) const;
    void SetChangeTagPvPMatchUser(bool left);
};
