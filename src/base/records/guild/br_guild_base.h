/*
 * Holds the data of a guild apart from its member list, which BRGuild adds. BRGuild::Update
 * assigns this part as a whole, so a field added here is taken from the newer record unless Update
 * puts the stored value back.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRGuildBuff;
struct BRGuildRaid;
struct BRGuildWarsMatch;
struct BRGuildWarsPvpIndex;
struct BRGuildWarsUserPveRank;
struct BRPairInt64Int;

// What anyone may know of a guild.
struct BRGuildBase {
    std::int64_t UID = -1; // -1 for no guild
    std::string Name;
    std::string Introduction;
    std::int32_t MarkFlag = 0; // the emblem
    std::int32_t MarkColorIndex = 0;
    std::int32_t JoinRank = 10; // the account rank needed to join
    std::int32_t JoinType = 0;  // a JoinType
    std::int32_t Contribution = 0;
    std::int64_t Donation = 0;
    // This is a number of its own, not the size of a list: BRGuild::RemoveGuildMember shortens
    // vecMember and leaves it unchanged.
    std::int32_t MemberCount = 0;
    std::vector<Ref<BRGuildBuff>> vecBuff;
    std::int32_t AttendanceCount = 0;
    std::int32_t DailySeason = 0;
    std::string Comment; // the notice to the members
    std::vector<Ref<BRGuildRaid>> vecRaid;
    std::int32_t ShopLevel = 1;
    std::int64_t RaidRewardPoint = 0;
    std::int32_t RaidClearCount = 0;
    DateTime tmRaidLastClearTime;
    DateTime tmCreateTime;
    std::int32_t GuildWarRewardPoint = 0;
    // BRGuild::Update keeps the stored wins, losses and draws, so a new result has to be written
    // to these fields directly.
    std::int32_t GuildWarWinCount = 0;
    std::int32_t GuildWarLoseCount = 0;
    std::int32_t GuildWarDrawCount = 0;
    // BRGuild::AddMatchUserPvpIndexInfo puts a replaced slot last, so find a slot by its Index and
    // not by its place.
    std::vector<Ref<BRGuildWarsPvpIndex>> vecGuildWarsPvpIndex;
    // Until then it may be empty, and BRGuild::GetGuildWarsMemberCount gives 0.
    Ref<BRGuildWarsMatch> GuildWarsMatch; // must be set before the guild is sent
    std::int32_t GuildWarsJoinCount = 0;
    std::vector<Ref<BRGuildWarsUserPveRank>> vecGuildWarsPveTopRanker;
    std::vector<Ref<BRPairInt64Int>> vecGuildWarsMatchGuild;

    FIELDS(UID, Name, Introduction, MarkFlag, MarkColorIndex, JoinRank, JoinType, Contribution, Donation, MemberCount, vecBuff,
           AttendanceCount, DailySeason, Comment, vecRaid, ShopLevel, RaidRewardPoint, RaidClearCount, tmRaidLastClearTime,
           tmCreateTime, GuildWarRewardPoint, GuildWarWinCount, GuildWarLoseCount, GuildWarDrawCount, vecGuildWarsPvpIndex,
           GuildWarsMatch, GuildWarsJoinCount, vecGuildWarsPveTopRanker, vecGuildWarsMatchGuild)
};
