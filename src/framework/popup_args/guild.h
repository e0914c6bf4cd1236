#pragma once

#include "base/records/fwd.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct DungeonData;
struct GuildBuffInfo;
struct GuildDungeonRewardInfo;

struct PBGuildRaidStageInfo : PopupBoxArg {
    OPENS(PopupboxGuildRaidStageInfo)

    Ref<BRGuildRaid> guildDungeonInfo;
    std::vector<Ref<BRGuildRaidPlay>> listRaidPlay;
    std::int64_t lastDamage = 0; // the player's, in total
};

struct PBGuildRaidStageOpen : PopupBoxArg {
    OPENS(PopupboxGuildRaidStageOpen)

    Ref<const DungeonData> openGuildDungeonInfo;
};

struct PBGuildRaidStageReOpen : PopupBoxArg {
    OPENS(PopupboxGuildRaidStageReOpen)

    Ref<const DungeonData> openGuildDungeonInfo;
};

struct PBGuildRaidRankReward : PopupBoxArg {
    OPENS(PopupboxGuildRaidRankReward)

    Ref<const GuildDungeonRewardInfo> rewardInfo; // of the stage
};

// Offers to repeat the player's last damage on a stage without a battle.
struct PBGuildRaidAutoPlay : PopupBoxArg {
    OPENS(PopupBoxGuildRaidAutoPlay)

    std::int64_t damage = 0;
    std::int32_t dungeonID = -1;
};

// Guilds and members, in this season and the one before.
struct PBGuildRaidRank : PopupBoxArg {
    OPENS(PopupboxGuildRaidRankNew2)

    std::vector<Ref<BRGuildRaidRank>> currentRankGuild;
    std::vector<Ref<BRGuildRaidRank>> preRankGuild;
    std::vector<Ref<BRGuildRaidUserRank>> userRank;
    std::vector<Ref<BRGuildRaidUserRank>> previousSeasonUserRank;
};

// A defence slot of either guild, with its parties and their heroes.
struct PBGuildWarsPvpInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsPvpInfo)

    Ref<BRGuildWarsPvpIndex> pvpIndex;
    std::vector<Ref<BRPartyInfo>> partyInfo;
    std::vector<Ref<BRUnitInfo>> unitInfo;
};

// The members of both guilds, by their damage in the war's dungeon.
struct PBGuildWarsPveInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsPveInfo)

    std::vector<Ref<BRGuildWarsUserPveRank>> myGuildRank;
    std::vector<Ref<BRGuildWarsUserPveRank>> matchGuildRank;
};

// The war that has just ended, and its rewards.
struct PBGuildWarsResult : PopupBoxArg {
    OPENS(PopupboxGuildWarsResult)

    Ref<BRGuildWarsMatch> info;
    std::vector<Ref<BRResourceInfo>> resourceList;
};

struct PBGuildWarsRecord : PopupBoxArg {
    OPENS(PopupboxGuildWarsRecord)

    Ref<BRGuildWarsMatch> prevRecord;
    std::vector<Ref<BRGuildWarsMatch>> totalRecord;
    std::vector<Ref<BRGuildWarsRank>> guildRank;
};

// A text to edit: the guild's notice, or else the player's own word to the others.
struct PBGuildChangeText : PopupBoxArg {
    OPENS(PopupboxGuildChangeText)

    bool guildmasterComment = false;
};

// A level of a guild buff, to be started or reached.
struct PBBuyGuildbuff : PopupBoxArg {
    OPENS(PopupboxBuyGuildbuff)

    std::int32_t maxLevel = 0; // of all buffs
    Ref<const GuildBuffInfo> buffInfo;
    Subject<> subjectBuy; // the panel asks for it, and offers nothing else until it is answered
};

struct PBGuildBuffEnhance : PBBuyGuildbuff {
    OPENS(PopupboxGuildBuffEnhance)
};

// The next level of the guild's shop.
struct PBGuildShopLevelUp : PopupBoxArg {
    OPENS(PopupBoxGuildShopLevelUp)

    Subject<> subjectLevelUp; // the panel asks for it, and offers nothing else until it is answered
};

// Another member's request, to be supported.
struct PBSupportGuildItem : PopupBoxArg {
    OPENS(PopupboxSupportGuildItem)

    Ref<BRGuildResourceRequestInfo> requestInfo;
};
