/*
 * Describes guilds, their buffs, wars and raid stages as table rows whose member names serve as
 * JSON keys. The rows hold data without logic, except that GuildDungeonRewardInfo::From takes a
 * raid stage and keeps just its dungeon id and reward groups. Defaults differ between the rows:
 * guild levels and raid stages start at -1, the mark for not used, while wars, buffs and raid
 * rewards start at 0. Code that tests for an unfilled column has to know which row it holds.
 */
#pragma once

#include "engine/core/fields.h"

// The rules that all guilds share.
struct GuildCommonInfo {
    std::int32_t JoinLevel = 0;
    // A default row is not neutral: it holds 24 here, 1 in the gold and reward columns and 3 as
    // the donation count, so testing these for 0 does not reveal a row without data.
    std::int32_t RejoinHour = 24;
    std::int32_t CreateGold = 1;
    std::int32_t DonationGold = 1;
    std::int32_t DonationReward = 1;
    std::int32_t DonationCount = 3;

    FIELDS(JoinLevel, RejoinHour, CreateGold, DonationGold, DonationReward, DonationCount)
};

// A level of a guild.
struct GuildLevelInfo {
    std::int32_t GuildLevel = -1;
    std::int32_t NeedExp = -1;
    std::int32_t MaxCount = -1;
    std::int32_t SeniorCount = -1;

    FIELDS(GuildLevel, NeedExp, MaxCount, SeniorCount)
};

// A level of a buff that a guild can buy.
struct GuildBuffInfo {
    std::int32_t BuffUID = 0;
    std::int32_t PassiveID = 0;
    // The one fractional column of the guild rows; the others are 32-bit integers.
    float BuffValue = 0;
    std::int32_t BuffLevel = 0;
    std::int32_t BuffTime = 0;
    std::int32_t ViewType = 0;
    std::int32_t Title = 0;
    std::int32_t Descript = 0;
    std::int32_t OpenGuildLevel = 0;
    std::int32_t Cost = 0;
    std::int32_t BuyTimeCost = 0;
    std::int32_t pvePassiveID = 0;

    FIELDS(BuffUID, PassiveID, BuffValue, BuffLevel, BuffTime, ViewType, Title, Descript, OpenGuildLevel, Cost, BuyTimeCost,
           pvePassiveID)
};

// Points and rewards of a guild war of one size.
struct GuildWarInfo {
    std::int32_t UserCount = 0;
    std::int32_t MonsterStarPoint = 0;
    std::int32_t StarRewardGroup = 0;
    std::int32_t WinBaseRewardGroup = 0;
    std::int32_t WinStarRewardGroup = 0;
    std::int32_t DungeonID = 0;
    std::int32_t guildpoint = 0;

    FIELDS(UserCount, MonsterStarPoint, StarRewardGroup, WinBaseRewardGroup, WinStarRewardGroup, DungeonID, guildpoint)
};

// A buff in a guild war.
struct GuildWarBuffInfo {
    std::int32_t BuffID = 0;
    std::int32_t PassiveID = 0;
    std::int32_t IconID = 0;

    FIELDS(BuffID, PassiveID, IconID)
};

// A stage of the guild raid.
struct GuildDungeonInfo {
    std::int32_t areaID = -1;
    std::int32_t areaName = -1;
    std::int32_t guildMonsterID = -1;
    std::int32_t openGuildRank = -1;
    std::int32_t openCost = -1;
    std::int32_t stageIndex = -1;
    std::int32_t dungeonID = -1;
    // Starts at -1, like nextDungeonID, so a stage without a neighbour refers to nothing.
    std::int32_t preDungeonID = -1;
    std::int32_t nextDungeonID = -1;
    // From copies this group and those down to FinishRewarGroup. A further reward column has to be
    // added here, in GuildDungeonRewardInfo, in both FIELDS lists and in From.
    std::int32_t rewardGroup = -1;
    std::int32_t rank1_RewardGroup = -1;
    std::int32_t rank2_RewardGroup = -1;
    std::int32_t rank3_RewardGroup = -1;
    std::int32_t rank4_RewardGroup = -1;
    std::int32_t rank5_RewardGroup = -1;
    std::int32_t rank6_RewardGroup = -1;
    std::int32_t rank7_RewardGroup = -1;
    std::int32_t rank8_RewardGroup = -1;
    std::int32_t rank9_RewardGroup = -1;
    std::int32_t rank10_RewardGroup = -1;
    std::int32_t dailyRewarGroup = -1;
    std::int32_t clearRewardGroup = -1;
    std::int32_t FinishRewarGroup = -1;
    // Stays behind on the stage: From does not copy it.
    std::int32_t ClearPoint = -1;

    FIELDS(areaID, areaName, guildMonsterID, openGuildRank, openCost, stageIndex, dungeonID, preDungeonID, nextDungeonID,
           rewardGroup, rank1_RewardGroup, rank2_RewardGroup, rank3_RewardGroup, rank4_RewardGroup, rank5_RewardGroup,
           rank6_RewardGroup, rank7_RewardGroup, rank8_RewardGroup, rank9_RewardGroup, rank10_RewardGroup, dailyRewarGroup,
           clearRewardGroup, FinishRewarGroup, ClearPoint)
};

// The reward groups of such a stage.
struct GuildDungeonRewardInfo {
    // From sets this and the other fourteen members, so the 0 defaults remain just in a row made
    // without it. For example, a stage with rewardGroup 70 and rank10_RewardGroup -1 gives 70 and
    // -1 here, not 70 and 0.
    std::int32_t dungeonID = 0;
    std::int32_t rewardGroup = 0;
    std::int32_t rank1_RewardGroup = 0;
    std::int32_t rank2_RewardGroup = 0;
    std::int32_t rank3_RewardGroup = 0;
    std::int32_t rank4_RewardGroup = 0;
    std::int32_t rank5_RewardGroup = 0;
    std::int32_t rank6_RewardGroup = 0;
    std::int32_t rank7_RewardGroup = 0;
    std::int32_t rank8_RewardGroup = 0;
    std::int32_t rank9_RewardGroup = 0;
    std::int32_t rank10_RewardGroup = 0;
    std::int32_t dailyRewarGroup = 0;
    std::int32_t clearRewardGroup = 0;
    std::int32_t FinishRewarGroup = 0;

    FIELDS(dungeonID, rewardGroup, rank1_RewardGroup, rank2_RewardGroup, rank3_RewardGroup, rank4_RewardGroup, rank5_RewardGroup,
           rank6_RewardGroup, rank7_RewardGroup, rank8_RewardGroup, rank9_RewardGroup, rank10_RewardGroup, dailyRewarGroup,
           clearRewardGroup, FinishRewarGroup)

    static GuildDungeonRewardInfo From(const GuildDungeonInfo& stage);
};
