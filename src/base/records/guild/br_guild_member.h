/*
 * Holds one guild member as plain data: identity and role, donation and contribution counters,
 * login times, and lists of heroes, parties and awakening stats. The lists hold Refs, so copying a
 * member copies the lists but still shares the records in them. Those record types are only
 * forward-declared here, so code that reads through the Refs has to include their own headers.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAwakenStat;
struct BRGuildWarsPlay;
struct BRPartyInfo;
struct BRUnitInfo;

// One member of a guild.
struct BRGuildMember {
    ENUM_IN_CLASS(EMEMBER_STATE,
        NONE = 0,
        GUILD_MASTER = 1,
        GUILD_SUBMASTER = 2,
        GUILD_MEMBER = 3,
        GUILD_WAIT_MEMBER = 4,
        GUILD_LEAVE = 5)

    std::int32_t AccountID = -1;
    std::int64_t GuildUID = -1;
    std::int32_t TitleUnitID = -1; // the hero shown beside the name
    // Starts at 0, which is NONE, so a fresh record has no role in the guild until this is set.
    std::int32_t MemberState = 0;  // an EMEMBER_STATE
    std::string NickName;
    std::int32_t UserRank = 0;
    std::int32_t Donation = 0;
    std::int32_t Contribution = 0;
    std::int32_t WeeklyContriubution = 0;
    std::int32_t WeeklySeason = 0;
    DateTime tmLastLogIn;
    DateTime tmLastDonation;
    std::string Comment;
    std::int32_t RaidTicketCount = 0;
    std::int32_t DonationCount = 0;
    std::int32_t ConnectState = 0; // 0 while online
    std::int32_t SkinID = 0;
    std::int32_t DailySeason = 0;
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;
    std::vector<Ref<BRPartyInfo>> vecGuildWarParty; // the defence parties
    std::vector<Ref<BRUnitInfo>> vecGuildWarUnit;   // the heroes in them
    std::vector<Ref<BRAwakenStat>> vecAwakenStat;
    Ref<BRGuildWarsPlay> GuildWarsPlay;

    // Repeats the fields in the order of their declaration; a new field belongs in both places.
    FIELDS(AccountID, GuildUID, TitleUnitID, MemberState, NickName, UserRank, Donation, Contribution, WeeklyContriubution,
           WeeklySeason, tmLastLogIn, tmLastDonation, Comment, RaidTicketCount, DonationCount, ConnectState, SkinID, DailySeason,
           vecUnitInfo, vecGuildWarParty, vecGuildWarUnit, vecAwakenStat, GuildWarsPlay)

    bool IsGuildMaster() const;
    // Master or submaster.
    bool IsManageGuild() const;
    std::int32_t GetTotalPower() const;
};
