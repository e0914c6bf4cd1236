#pragma once

#include "base/enums/modes/contents_type.h"
#include "base/play_unit_info.h"
#include "base/records/arenas/br_arena_match_user.h"

// An opponent as it is fought. A content stands for the party that it uses now, which in the tag arena is the round's.
struct ArenaMatchUser : BRArenaMatchUser {
    // Shares the record's heroes and slots. The match group stays as it is.
    void SetInfo(const BRArenaMatchUser& info);

    // The units of a party, in the order of its slots and without a side. An event may fix the level of the tag arena's.
    std::vector<PlayUnitInfo> GetPartyUnitInfo(std::int32_t partyType) const;
    std::vector<PlayUnitInfo> GetPartyUnitInfo(ContentsType content) const;
    // None for an empty position.
    Ref<BRUnitInfoAndItem> GetPartyUnitInfo(ContentsType content, EUnitPosition position) const;

    // At the heroes' own levels. That of the tag arena's defence is the sum of its three teams.
    std::int32_t GetTotalPower(ContentsType content) const;
};
