/*
 * Tests a guild's raid, in which members wear down one shared boss, from the ladder through
 * battle, skip and claim to the pay at the season's end. The helpers build on each other:
 * OpenPanel leads to the tab, OpenStage to a stage, Fight and FightToSecondTurn into a battle.
 * Tests then interfere by striking as a neighbour, moving the clock or refusing a request, and
 * check the screen, the tickets and the coins. These are read from the client's player data, so a
 * value to compare with has to be copied before the step under test.
 */
#include "account/auth.h"
#include "battle/core/battle_end.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/guild.h"
#include "net/protocol/game/guild_raid.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guild_raids.h"
#include "screens/guild_raid/guild_raid_rank_lines.h"
#include "server/notices.h"
#include "support/mode_test.h"

using enum GuildRaidDifficultyType;
using BMUserInfo::GetResourceValue;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// IDs rise by one from stage to stage. The guild stands at the second stage, 42102, so once that
// boss has fallen the raid must hold 42103.
constexpr std::int32_t TrollBridge = 42101, OgresLarder = 42102;

class GuildRaid : public ModeTest {
protected:
    void OpenPanel()
    {
        // Passing through the hub makes the guild scene open anew, even when the test already
        // stands in it.
        Go(SceneType::EMenu);
        // Raid() reads the Easy record, so the panel has to show that difficulty too.
        BMAuth::SetGuildRaidDifficultyType(Easy, /*save=*/false);
        GameServer::GetGuildInfoReq();
        Settle();
        Go(Ref<SAGuildMain>::Make(GuildTab::Raid));
    }

    void OpenStage(std::int32_t place)
    {
        OpenPanel();
        Press(fmt::format("Stage{}", place));
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(IsOpen("PopupboxGuildRaidStageInfo"_popup));
    }

    // The stage at which the veteran's guild stands.
    void Fight()
    {
        OpenStage(2);
        Press("StartBtn");
        Press("AutoOff");
        Press("GameStartBtn");
    }

    void FightToSecondTurn()
    {
        Fight();
        // Scene and battle may not exist while loading, so both are tested before the turn is
        // read. Waiting for turn 2 makes sure that the fight is really under way when a test
        // interferes.
        PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn == 2; });
    }

    // The way out of a battle that has become void.
    void ExpectLeads(std::string_view reason, SceneType scene)
    {
        PlayToPopup("PopupboxConfirm"_popup);
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr(std::string(reason))));
        Press("Confirm");
        PlayUntil([scene] { return BMScene::CurrentScene() == scene; });
        // Lets any late request go out first, so that the count below would catch it. A void
        // battle must not report an end.
        Settle();
        EXPECT_EQ(TakeCountOf("GuildRaidEndReq"), 0);
    }

    // Another member's blow.
    void StrikeAsNeighbour(std::int64_t damage)
    {
        // The blow is struck in the server's records under a neighbour's ID, without a press or
        // request of this client.
        OnServer([damage] {
            const auto guild = Server::OwnGuild();
            const auto season = Server::RaidSeasonOf(*guild);
            Server::Strike(*guild, *season, Server::NeighbourIDs().back(), Server::RaidOf(*guild, Easy), damage, Server::Now());
        });
    }

    static void ExpectShowsHP()
    {
        // Both numbers are written with grouped digits and no decimals, so 1234567 of 2000000 must
        // read "1,234,567/2,000,000".
        EXPECT_THAT(ShownTexts(), Contains(fmt::format("{}/{}", Format("{0:N0}", Raid()->NowMonsterHP),
                                                       Format("{0:N0}", Raid()->InitMonsterHP))));
    }

    static Ref<BRGuildRaid> Raid() { return BMUserInfo::GetGuildRaidInfo(Easy); }
    static std::int32_t Tickets() { return BMUserInfo::State().GuildMember->RaidTicketCount; }
    static std::int64_t Coins() { return GetResourceValue(ResourceType::GuildCoin); }
};

TEST_F(GuildRaid, ABattleWearsTheSharedBossDownAndLeadsBackToTheLadder)
{
    Fight();
    const auto hp = Raid()->NowMonsterHP;
    const auto coins = Coins();
    PlayToResult();
    // More than one sync must have gone out during the battle, as the boss is shared and its HP
    // can change meanwhile.
    EXPECT_GT(TakeCountOf("GetGuildRaidSyncInfoReq"), 1);
    EXPECT_LT(Raid()->NowMonsterHP, hp);
    EXPECT_GT(Raid()->NowMonsterHP, 0);
    // The player begins with three tickets and an end that is accepted takes one: 3 - 1 = 2.
    EXPECT_EQ(Tickets(), 2);
    EXPECT_EQ(Coins(), coins + 20);
    ExpectStoreMatchesAccount();

    PressBack();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildMain);
    ExpectShowsHP();
}

TEST_F(GuildRaid, TheLadderShowsWhatOthersHaveDoneSinceTheTabWasOpen)
{
    OpenPanel();
    // Leaves the raid tab but not the scene, so coming back by the toggle alone has to fetch the
    // new HP.
    Press("GuildAgitToggle");
    const auto hp = Raid()->NowMonsterHP;
    StrikeAsNeighbour(hp / 2);
    Press("GuildRaidToggle");
    EXPECT_LT(Raid()->NowMonsterHP, hp);
    ExpectShowsHP();
}

TEST_F(GuildRaid, WhoWakesUpAtTheLadderSeesHowFarTheGuildHasCome)
{
    OpenPanel();
    const auto hp = Raid()->NowMonsterHP;
    servers.Run([] { Server::Advance(TimeSpan::FromHours(9)); });
    Session().LogInAnew();
    Pass(3);
    Settle();
    EXPECT_TRUE(IsShown("GuildRaidObj"));
    // Not EXPECT_LT: after nine hours the guild may stand at another boss, whose HP can be higher.
    EXPECT_NE(Raid()->NowMonsterHP, hp);
    ExpectShowsHP();
}

TEST_F(GuildRaid, AnAttemptIsVoidWhenAnotherMemberFellsTheBoss)
{
    FightToSecondTurn();
    // Exactly the HP that is left, so the boss falls while this battle still runs.
    StrikeAsNeighbour(Raid()->NowMonsterHP);
    ExpectLeads("already felled this boss", SceneType::EGuildMain);
    ExpectShowsHP(); // of the next one
    EXPECT_EQ(Tickets(), 3) << "it costs nothing";
    EXPECT_EQ(Raid()->DungeonID, OgresLarder + 1);
    Refresh(); // his place has been rewarded by mail
    ExpectStoreMatchesAccount();
}

TEST_F(GuildRaid, ARefusedEndStillLeadsOutOfTheBattle)
{
    FightToSecondTurn();
    // The refusal must be set up before the battle is given up, since that is what sends the end.
    RefuseNext("GuildRaidEndReq");
    const auto hp = Raid()->NowMonsterHP;
    ::GiveUp(*BattleScene()->battle);
    PlayToPopup("PopupboxConfirm"_popup);
    Press("Confirm");
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_EQ(Raid()->NowMonsterHP, hp);
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EGuildMain; });
    EXPECT_EQ(Tickets(), 3) << "none is taken for a fight that doesn't count";
}

TEST_F(GuildRaid, AFightThatEndsWithTheGameCostsNothing)
{
    FightToSecondTurn();
    // Breaks the fight off without an end. A start alone must not have taken a ticket, so all
    // three are still there.
    RestartBoth();
    EXPECT_EQ(Tickets(), 3);
}

TEST_F(GuildRaid, WhoStrikesTheLastBlowSeesWhatItBringsTheGuild)
{
    const auto points = [] { return BMUserInfo::State().GuildInfo->RaidRewardPoint; };
    const auto before = points();
    OpenStage(2);
    // Leaves the boss a single point, so that any damage the skip repeats will fell it: of 1,000
    // HP the neighbour takes 999.
    StrikeAsNeighbour(Raid()->NowMonsterHP - 1);
    Press("AutoPlayBtn");
    Press("SkipBtn");
    EXPECT_GT(points(), before);
}

TEST_F(GuildRaid, TheSeasonsEndEndsABattle)
{
    FightToSecondTurn();
    Advance(TimeSpan::FromDays(7));
    ExpectLeads("the raid has moved on", SceneType::EGuildMain);
    EXPECT_EQ(Tickets(), 3) << "new ones for the new day";
}

TEST_F(GuildRaid, WhoIsExpelledInABattleReturnsToTheHub)
{
    FightToSecondTurn();
    OnServer([] {
        // He is removed first, because the notice carries what RemoveMember returns.
        const auto left = Server::RemoveMember(Server::OwnGuild(), Server::AccountID());
        Server::Tell(Server::AccountID()).GuildMemberInfoDelNot(left);
    });
    ExpectLeads("no longer in this guild", SceneType::EMenu);
    Settle();
    EXPECT_FALSE(IsOpen("PopupboxConfirm"_popup)) << "nothing was asked of a guild that he has left";
}

TEST_F(GuildRaid, ASkipRepeatsTheLastDamageForOneTicket)
{
    OpenStage(2);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("8.33")).Times(2)) << "his share, in the list and on his own line";
    const auto hp = Raid()->NowMonsterHP;
    const auto fighters = Raid()->PlayMemberCount;
    Press("AutoPlayBtn");
    // Two taps before anything settles, like an impatient finger. Only one may become a request,
    // or the skip would cost two tickets.
    SimulatedInput::TapNamed("SkipBtn");
    SimulatedInput::TapNamed("SkipBtn");
    Settle();
    EXPECT_EQ(TakeCountOf("GuildRaidEndReq"), 1);
    EXPECT_EQ(Tickets(), 2);
    // A twelfth of the full HP, not of what is left: the 8.33 per cent seen above is 100 / 12. The
    // division drops the remainder, so 1,000,000 would give 83,333.
    EXPECT_EQ(Raid()->NowMonsterHP, hp - Raid()->InitMonsterHP / 12);
    EXPECT_EQ(Raid()->PlayMemberCount, fighters) << "he has fought before";
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    EXPECT_FALSE(IsOpen("PopupboxGuildRaidStageInfo"_popup) || IsOpen("PopupBoxGuildRaidAutoPlay"_popup));
    ExpectStoreMatchesAccount();
}

TEST_F(GuildRaid, WithoutTicketsOrAnEarlierFightNothingBegins)
{
    OpenPanel();
    // At this difficulty he has no earlier fight, so a skip has no damage to repeat and a popup
    // must say so.
    Press("Normal");
    Press("Stage1");
    Press("AutoPlayBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();
    // Changed in the player data at hand, outside OnServer, so the popups below come from the
    // check made on pressing.
    BMUserInfo::State().GuildMember->RaidTicketCount = 0;
    for (const auto* button : {"StartBtn", "AutoPlayBtn"}) {
        Press(button);
        EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup)) << button;
        PressBack();
    }
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EGuildMain);
}

TEST_F(GuildRaid, TheRewardOfAClearIsClaimedOnce)
{
    OpenStage(1);
    const auto gold = GetResourceValue(ResourceType::Gold);
    Press("RewardBtn");
    EXPECT_EQ(GetResourceValue(ResourceType::Gold), gold + 10'000);
    // Asks a second time without the button, so that the server itself has to refuse.
    GameServer::GetGuildRaidRewardReq(TrollBridge, false);
    Settle();
    EXPECT_EQ(TakeRefusal(), Server::NotAllowed);
    ExpectStoreMatchesAccount();
    PressBack();
    OpenStage(1);
    EXPECT_THAT(ShownTexts(), Not(Contains("Claim reward")));
}

TEST_F(GuildRaid, ThePanelRemembersTheDifficultyAndCoversAClosedOne)
{
    // Without contribution Normal is closed to the guild, but this shows only from the next season
    // on, hence the step of seven days.
    OnServer([] { Server::OwnGuild()->Contribution = 0; });
    Advance(TimeSpan::FromDays(7)); // what is open stays open for the season
    OpenPanel();
    CloseRewards();
    EXPECT_EQ(BMAuth::GetGuildRaidDifficultyType(), Easy);
    Press("Normal");
    EXPECT_EQ(BMAuth::GetGuildRaidDifficultyType(), Normal);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("still closed to your guild")));

    // The next time, and on another device.
    for (const auto& [remembered, chosen] : {std::pair(Normal, "Normal"), {None, "Hard"}}) {
        // A remembered Normal must come back as it was; with None, where nothing is remembered,
        // the panel must choose Hard.
        BMAuth::SetGuildRaidDifficultyType(remembered, /*save=*/false);
        Go(SceneType::EMenu);
        Go(Ref<SAGuildMain>::Make(GuildTab::Raid));
        EXPECT_TRUE(Named(chosen)->Find("CheckMark")->IsShown()) << chosen;
    }
}

TEST_F(GuildRaid, WhoStaysAwayForAWholeSeasonIsStillPaidForHisLast)
{
    Advance(TimeSpan::FromDays(14));
    // Read after the clock has moved but before the panel opens, since opening it is what pays.
    const auto coins = Coins();
    OpenPanel();
    EXPECT_GT(Coins(), coins);
    ExpectStoreMatchesAccount();
}

TEST_F(GuildRaid, WhatAFighterHasNotClaimedWhenTheSeasonEndsComesByMail)
{
    const auto mailedGold = [] {
        std::int64_t gold = 0;
        for (const auto& mail : BMUserInfo::State().PostInfo.Values())
            for (const auto& reward : mail->post->vecRewardInfo)
                gold += reward->Type1 == ToInt(ResourceType::Gold) ? reward->Value1 : 0;
        return gold;
    };
    Advance(TimeSpan::FromDays(7));
    const auto before = mailedGold();
    OpenPanel();
    // At least the 10,000 of the unclaimed clear; other mail that arrives may carry gold as well.
    EXPECT_GE(mailedGold(), before + 10'000);
}

TEST_F(GuildRaid, TheSeasonPaysByTheGuildsPlaceAndItsRankingStays)
{
    OpenPanel();
    Advance(TimeSpan::FromDays(7));
    const auto coins = Coins();
    OpenPanel();
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    EXPECT_GT(Coins(), coins);
    CloseRewards();
    const auto paid = Coins();
    // Asking again after the pay must not pay a second time.
    GameServer::CheckGuildRaidInfoReq();
    Settle();
    EXPECT_EQ(Coins(), paid);
    ExpectStoreMatchesAccount();

    Press("RankBtn");
    Press("PreSeason");
    EXPECT_THAT(ShownTexts(), Contains("LanternWatch"));
    std::vector<std::int64_t> points;
    for (const auto& line : Scene::Root().GetBelow<GuildRaidRankScrollView>()->item) {
        std::string text = line->areaName->text()->Text();
        // Keeps the digits only, so "12,345" becomes 12345. A line without digits would make
        // std::stoll throw.
        std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
        points.push_back(std::stoll(text));
    }
    // Equal points may stand next to each other. At least two lines are required, since a shorter
    // list is sorted whatever it holds.
    EXPECT_TRUE(points.size() > 1 && std::ranges::is_sorted(points, std::greater()));
    Press("UserBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMUserInfo::State().NickName));
    Press("RankRewardBtn");
    EXPECT_THAT(ShownTexts(), Contains("Places 11–100"));
}

} // namespace
