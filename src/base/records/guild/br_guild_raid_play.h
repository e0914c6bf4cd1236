#pragma once

#include "engine/core/fields.h"

// What one member did in a guild raid.
struct BRGuildRaidPlay {
    std::int32_t AccountID = -1;
    std::int32_t DungeonID = -1;
    std::int64_t Damage = 0;
    std::string Nickname;
    std::int32_t UserRank = 0; // the account's rank
    std::int32_t RepresentProfile = -1;
    std::int32_t Rank = 0; // by damage
    std::int32_t SkinID = 0;

    FIELDS(AccountID, DungeonID, Damage, Nickname, UserRank, RepresentProfile, Rank, SkinID)
};
