/*
 * Plain data for a guild's row in the war ranking, laid out like BRGuildRaidRank but without
 * dungeon, clear time and monster health. Rank is the guild's place, whereas MasterRank belongs to
 * the master.
 */
#pragma once

#include "engine/core/fields.h"

// One guild's line in the guild wars ranking.
struct BRGuildWarsRank {
    std::int64_t GuildUID = -1;
    std::string GuildName;
    std::int32_t GuildMarkFlag = -1;
    std::int32_t GuildColorIndex = -1;
    std::int32_t GuildContribution = 0;
    std::int32_t Rank = 0;
    std::int32_t MasterRepresentProfile = -1;
    std::string MasterNickname;
    std::int32_t MasterRank = -1;
    std::int32_t GuildWarsRewardPoint = 0;
    std::int32_t MasterSkinID = 0;

    FIELDS(GuildUID, GuildName, GuildMarkFlag, GuildColorIndex, GuildContribution, Rank, MasterRepresentProfile, MasterNickname,
           MasterRank, GuildWarsRewardPoint, MasterSkinID)
};
