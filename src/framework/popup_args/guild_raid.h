#pragma once

#include "base/records/fwd.h"
#include "framework/popups/popup_box_arg.h"

struct DungeonData;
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
