/*
 * Supplies the guild raid popups with stages, rewards and rankings, and prepares the raid's
 * scenes. Stage details and rankings are made up here, while reward and dungeon data come from the
 * rules. The scenes use the raid the server reports: FetchGuild loads it, SelectStage picks its
 * dungeon and BeginBattle asks the server to start there. These steps build on each other and must
 * keep that order.
 */
#include "data/rules/guild/guild_raid.h"
#include "base/records/all.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/scene_args/tabs.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_raid.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Stage shares out damage in 21 parts on the footing that there are six names, and Rankings uses
// entries 1 to 4 as guild masters. A change in length touches both.
constexpr std::array Names{"Thistledown", "Old Marrow", "Fenn", "Kestrel", "Juniper", "Bramblewick"};
constexpr std::int32_t TrollBridge = 42101, Larder = 42102, Roost = 42305;
constexpr std::int64_t MaxHP = 4'250'000;

std::int32_t Player()
{
    return BMUserInfo::State().AccountID;
}

void FetchGuild()
{
    GameServer::GetGuildInfoReq();
    GameServer::CheckGuildRaidInfoReq();
    // One wait serves both requests, so both are sent before it.
    AwaitReplies();
}

// The veteran is the fourth of those who have fought there.
Ref<PBGuildRaidStageInfo> Stage(std::int32_t dungeonID, std::int64_t hp)
{
    // Has to come before State() is read for the player's account and nickname below.
    FetchGuild();
    const auto stage = Ref<PBGuildRaidStageInfo>::Make();
    // The clear flag follows from the HP, so a stage with 0 HP left counts as cleared and one with
    // any HP left does not.
    stage->guildDungeonInfo = Ref<BRGuildRaid>::Of({.DungeonID = dungeonID,
                                                    .Season = 1,
                                                    .ClearFlag = hp == 0,
                                                    .vecMonInfo = {Ref<BRGuildRaidMonsterHP>::Of({1, hp, MaxHP})}});
    // An unharmed stage has had no fights, so it keeps an empty list of plays and no last damage.
    if (hp == MaxHP)
        return stage;
    for (std::int32_t rank = 1; const char* name : Names) {
        // The fourth row takes the player's account ID and nickname in place of "Kestrel"; the
        // other rows use their rank as account ID.
        const bool isOwn = rank == 4;
        // The shares 6, 5, 4, 3, 2 and 1 add up to 21, so the rows together account for the HP
        // lost, apart from rounding down. With 1,416,666 HP left, 2,833,334 is lost: the first row
        // gets 809,524 and the player, in fourth, 404,762.
        stage->listRaidPlay.push_back(
            Ref<BRGuildRaidPlay>::Of({isOwn ? Player() : rank, dungeonID, (MaxHP - hp) * (7 - rank) / 21,
                                      isOwn ? BMUserInfo::State().NickName : name, 50 - rank, rank, rank}));
        ++rank;
    }
    stage->lastDamage = 180'000;
    return stage;
}

// Wraps Stage to return the base reference, since the example's function pointer needs exactly
// that return type, and fixes the stage and HP at compile time.
template<std::int32_t DungeonID, std::int64_t HP> Ref<PopupBoxArg> StageInfo()
{
    return Stage(DungeonID, HP);
}

Ref<PopupBoxArg> PlaceRewards()
{
    const auto rewards = Ref<PBGuildRaidRankReward>::Make();
    // Comes from the rules alone, so no guild is fetched first.
    rewards->rewardInfo = BMContents::GetGuildDungeonRewardInfo(TrollBridge);
    return rewards;
}

Ref<PopupBoxArg> Skip()
{
    const auto offer = Ref<PBGuildRaidAutoPlay>::Make();
    // Matches the last damage shown in Stage, for the same dungeon as the default stage example.
    offer->damage = 180'000;
    offer->dungeonID = Larder;
    return offer;
}

// Serves the opening and the reopening popup, whose argument types both have openGuildDungeonInfo.
template<class Arg> Ref<PopupBoxArg> Opening()
{
    FetchGuild();
    const auto opening = Ref<Arg>::Make();
    opening->openGuildDungeonInfo = BMContents::GetDungeonData(TrollBridge);
    return opening;
}

Ref<PopupBoxArg> Rankings()
{
    const auto ranks = Ref<PBGuildRaidRank>::Make();
    for (std::int32_t rank = 1; const char* name : {"LanternWatch", "SaltThunder", "Millstones", "LateRisers"}) {
        // Values fall as the rank number grows: the fourth guild gets contribution 2250, 900
        // reward points and 2 clears. The clear count would reach 0 with a fifth guild and go
        // negative after that.
        ranks->currentRankGuild.push_back(Ref<BRGuildRaidRank>::Of({.GuildUID = rank,
                                                                    .GuildName = name,
                                                                    .GuildMarkFlag = rank + 2,
                                                                    .GuildColorIndex = rank,
                                                                    .GuildContribution = 9000 / rank,
                                                                    .Rank = rank,
                                                                    .MasterRepresentProfile = rank,
                                                                    .MasterNickname = Names[std::size_t(rank)],
                                                                    .MasterRank = 50 - rank,
                                                                    .RaidRewardPoint = 3600 / rank,
                                                                    .RaidClearCount = 10 - 2 * rank}));
        ++rank;
    }
    for (std::int32_t rank = 1; const char* name : Names) {
        // The six players belong to the top guild, so mark 3, colour 1 and contribution 9000
        // repeat what the loop above gives rank 1. Change them together.
        ranks->userRank.push_back(Ref<BRGuildRaidUserRank>::Of({.Rank = rank,
                                                                .GuildName = "LanternWatch",
                                                                .UserRank = 50 - rank,
                                                                .NickName = name,
                                                                .RaidPlayCount = 20 - rank,
                                                                .AccumulateDamage = 9'000'000 / rank,
                                                                .GuildMarkFlag = 3,
                                                                .GuildColorIndex = 1,
                                                                .GuildContribution = 9000,
                                                                .UserRepresentProfile = rank}));
        ++rank;
    }
    return ranks;
}

Ref<PopupBoxArg> NoRankings()
{
    // Both ranking lists stay as made, which gives the popup nothing to list.
    return Ref<PBGuildRaidRank>::Make();
}

// The stage at which the veteran's guild fights.
void SelectStage()
{
    FetchGuild();
    // The raid comes with the replies FetchGuild waits for, and it is dereferenced on the next
    // line.
    const auto raid = BMUserInfo::GetGuildRaidInfo(GuildRaidDifficultyType::Easy);
    BMUserInfo::SetContents(ContentsType::GuildDungeon, raid->DungeonID);
}

void BeginBattle()
{
    SelectStage();
    // The request takes its dungeon from State().SelectDungeon, so the stage must be selected
    // before it is sent.
    GameServer::GuildRaidStartReq(BMUserInfo::State().SelectDungeon, {});
    AwaitReplies();
}

// The default stage has a third of its HP left, 1,416,666; the variants show the two ends, 0 and
// full.
const Popups popups{
    {"PopupboxGuildRaidStageInfo"_popup, StageInfo<Larder, MaxHP / 3>},
    {"PopupboxGuildRaidStageInfo"_popup, StageInfo<TrollBridge, 0>, "fallen"},
    {"PopupboxGuildRaidStageInfo"_popup, StageInfo<Roost, MaxHP>, "whole"},
    {"PopupboxGuildRaidRankReward"_popup, PlaceRewards},
    {"PopupBoxGuildRaidAutoPlay"_popup, Skip},
    {"PopupboxGuildRaidStageOpen"_popup, Opening<PBGuildRaidStageOpen>},
    {"PopupboxGuildRaidStageReOpen"_popup, Opening<PBGuildRaidStageReOpen>},
    {"PopupboxGuildRaidRankNew2"_popup, Rankings},
    {"PopupboxGuildRaidRankNew2"_popup, NoRankings, "empty"},
};

const Scenes scenes{
    {SceneType::EGuildMain, FetchGuild, "raid", Shown<SAGuildMain, GuildTab::Raid>},
    {SceneType::EGuildDungeonTeamSetting, SelectStage},
    {SceneType::EGuildDungeonPlay, BeginBattle},
};

} // namespace
} // namespace Examples
