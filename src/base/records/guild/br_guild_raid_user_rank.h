/*
 * Plain data for a player's ranking row, with the guild's name and emblem beside the player's own
 * name, profile and skin. It holds no account id, so a row cannot be matched to an account by id.
 */
#pragma once

#include "engine/core/fields.h"

// One player's line in the guild raid ranking.
struct BRGuildRaidUserRank {
    std::int32_t Rank = 0;
    std::int64_t GuildUID = -1;
    std::string GuildName;
    std::int32_t UserRank = 0;
    std::string NickName;
    std::int32_t RaidPlayCount = 0;
    std::int64_t AccumulateDamage = 0;
    std::int32_t GuildMarkFlag = -1;
    std::int32_t GuildColorIndex = -1;
    std::int32_t GuildContribution = 0;
    std::int32_t UserRepresentProfile = -1;
    std::int32_t SkinID = 0;

    FIELDS(Rank, GuildUID, GuildName, UserRank, NickName, RaidPlayCount, AccumulateDamage, GuildMarkFlag, GuildColorIndex,
           GuildContribution, UserRepresentProfile, SkinID)
};
