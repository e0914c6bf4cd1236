#pragma once

#include "content/rows/rows.h"
#include "engine/core/color.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct GuildBuffInfo;

// A reward for that many members attending: for each of them (RewardTarget 0) or for the guild.
struct GuildAttendance {
    std::int32_t UserCount = 0;
    std::int32_t RewardTarget = 0;
    std::int32_t RewardType1 = -1;
    std::int32_t RewardType2 = -1;
    std::int32_t RewardType3 = -1;
    std::int32_t RewardValue1 = -1;
    std::int32_t RewardValue2 = -1;
    std::int32_t RewardValue3 = -1;

    FIELDS(UserCount, RewardTarget, RewardType1, RewardType2, RewardType3, RewardValue1, RewardValue2, RewardValue3)

    Ref<BRResourceInfo> ToBRReource() const;
};

// All rewards of one attendance count.
struct GuildConvertAttendance {
    std::int32_t UserCount = 0;
    Rows<BRResourceInfo> memberRewardList;
    Rows<BRResourceInfo> contributionRewardList;
};

// An emblem that a guild can choose.
struct GuildMark {
    std::int32_t Index = 0;
    std::int32_t MarkID = 0;

    FIELDS(Index, MarkID)
};

// A colour for the emblem; channels run from 0 to 255.
struct GuildMarkColor {
    std::int32_t Index = 0;
    std::int32_t R = 0;
    std::int32_t G = 0;
    std::int32_t B = 0;

    FIELDS(Index, R, G, B)

    Color ToColor() const;
};

// A resource that members can ask each other for.
struct GuildExchange {
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ExchangeMaxCount = 0;
    std::int32_t ExchangeCount = 0;
    std::int32_t RewardType1 = 0;
    std::int32_t RewardType2 = 0;
    std::int32_t RewardValue = 0;

    FIELDS(ResourceType1, ResourceType2, ExchangeMaxCount, ExchangeCount, RewardType1, RewardType2, RewardValue)

    // What one support gives away, and what the supporter gets for it.
    Ref<BRResourceInfo> GetCost() const;
    Ref<BRResourceInfo> GetReward() const;
};

// All levels of one kind of guild buff.
struct GuildBuffScrollData {
    std::int32_t ViewType = 0;
    std::int32_t passiveID = 0;
    Rows<GuildBuffInfo> list;
};

// Says that a kind of buff works in the battles of one content.
struct GuildBuffContents {
    std::int32_t passiveID = 0;
    std::int32_t modeID = 0;

    FIELDS(passiveID, modeID)
};

// A guild in the ranking of an earlier raid season; ServerGroupID -1 shows it on every server group.
struct GuildOldRaidRank {
    std::int32_t ServerGroupID = -1;
    std::int64_t GuildUID = -1;
    std::string GuildName;
    std::int32_t GuildMarkFlag = -1;
    std::int32_t GuildColorIndex = -1;
    std::int32_t GuildContribution = 0;
    std::int32_t Rank = 0;
    std::int32_t RaidClearCount = 0;

    FIELDS(ServerGroupID, GuildUID, GuildName, GuildMarkFlag, GuildColorIndex, GuildContribution, Rank, RaidClearCount)
};

// A member of such a guild.
struct GuildOldRaidRankMember {
    std::int32_t ServerGroupID = -1;
    std::int64_t GuildUID = -1;
    std::string NickName;
    std::int32_t UnitID = -1;

    FIELDS(ServerGroupID, GuildUID, NickName, UnitID)
};

// One reward of a guild raid's reward group.
struct GuildDungeonRewardGroup {
    std::int32_t rewardGroup = -1;
    std::int32_t resourceType1 = -1;
    std::int32_t resourceType2 = -1;
    std::int32_t resourceValue = -1;

    FIELDS(rewardGroup, resourceType1, resourceType2, resourceValue)

    Ref<BRResourceInfo> ToBRResource() const;
};

// One reward of a guild war's reward group; a cash box stands for its contents.
struct GuildWarRewardGroup {
    std::int32_t RewardGroup = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t value = 0;

    FIELDS(RewardGroup, ResourceType1, ResourceType2, value)
};
