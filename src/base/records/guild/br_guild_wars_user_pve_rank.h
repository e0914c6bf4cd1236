/*
 * Plain data for a row of the damage ranking. Damage starts at -1, so an unfilled row differs from
 * a score of zero.
 */
#pragma once

#include "engine/core/fields.h"

// One line of the guild wars damage ranking.
struct BRGuildWarsUserPveRank {
    std::int32_t Rank = 0;
    std::int64_t GuildUID = -1;
    std::int32_t UserRank = 0;
    std::int32_t AccountID = -1;
    std::string NickName;
    std::int64_t AccumulateDamage = -1;
    std::int32_t UserRepresentProfile = -1;
    std::int32_t UserSkinID = 0;

    FIELDS(Rank, GuildUID, UserRank, AccountID, NickName, AccumulateDamage, UserRepresentProfile, UserSkinID)
};
