/*
 * Plain data for a guild's ranking row: its name and emblem, its raid result and its master. The
 * master's name, profile and skin are stored in the row itself, so it can be shown without looking
 * up a member record.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// One guild's line in the guild raid ranking.
struct BRGuildRaidRank {
    std::int64_t GuildUID = -1;
    std::string GuildName;
    std::int32_t GuildMarkFlag = -1;
    std::int32_t GuildColorIndex = -1;
    std::int32_t GuildContribution = 0;
    std::int32_t DungeonID = 0;
    // The guild's place, whereas MasterRank belongs to the master.
    std::int32_t Rank = 0;
    DateTime tmClear;
    std::int32_t MasterRepresentProfile = -1;
    std::string MasterNickname;
    std::int32_t MasterRank = -1;
    std::int32_t RemainMonsterHPRate = 0;
    std::int64_t RaidRewardPoint = 0;
    std::int32_t RaidClearCount = 0;
    std::int32_t MasterSkinID = 0;

    FIELDS(GuildUID, GuildName, GuildMarkFlag, GuildColorIndex, GuildContribution, DungeonID, Rank, tmClear,
           MasterRepresentProfile, MasterNickname, MasterRank, RemainMonsterHPRate, RaidRewardPoint, RaidClearCount, MasterSkinID)
};
