/*
 * Runs the dungeon map against a game server and checks the rewards that pile up while the player
 * is away, with the boxes, bosses and missions offered on the same screen. The first test calls
 * the reward rules directly; the others open the map, press widgets by name, let time pass, and
 * compare labels and popups with the account's values. Delayed, refused or cut replies make a
 * request overlap with a second press, a change of scene or a lost connection. Requests are logged
 * until they are taken, so a test counts only those sent since the last taking.
 */
#include "battle/preview/dungeon_search_unit.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/extensions/numbers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/protocol/game/idle_rewards.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

using BMUserInfo::GetResourceValue;
using testing::HasSubstr;

namespace {

TEST(IdleRewards, StepsAreWholeAndEachBonusIsCutOnItsOwn)
{
    const DateTime start = DateTime().AddDays(1000);
    BRDungeonAutoPlayInfo idle{.LastUpdateDate = start};
    // A step is five seconds: 13 seconds hold two, and the date moves on by 10 rather than 13, so
    // the three left over count towards the next step.
    EXPECT_EQ(BMContents::TakeIdleSteps(idle, start.AddSeconds(13)), 2);
    EXPECT_EQ(idle.LastUpdateDate, start.AddSeconds(10));
    // The stored date is now ten seconds after start, so the time elapsed is negative; it has to
    // give no steps rather than take some back.
    EXPECT_EQ(BMContents::TakeIdleSteps(idle, start), 0) << "a clock that went back";
    // Each tenth of 25 is 2.5 and is cut to 2, which makes 25 + 2 + 2 = 29. Adding the rates first
    // would give 25 + 5 = 30.
    EXPECT_EQ((BMContents::IdleBonus{.monthly = 0.1f, .guild = 0.1f}.Raised(25)), 29);
    // Seven percent of 32400 is 2268, yet 2267 is right here. Multiplied from left to right in
    // single precision, 15 * 0.07f lands just below 1.05, the product stays just below 2268, and
    // the cut drops the fraction.
    EXPECT_EQ((BMContents::IdleBonus{.monthly = 0.07f}.Raised(15, 180, 12)), 15 * 180 * 12 + 2267);
}

// The veteran stands at dungeon 11, has been away for some hours, and has two boxes.
class IdleMap : public GameTest {
protected:
    static std::string TextOf(std::string_view name) { return Named(name)->Get<Label>()->Text(); }
    static std::int64_t Gold() { return GetResourceValue(ResourceType::Gold); }
    static std::int64_t WaitingGold() { return GetResourceValue(ResourceType::TimeRewardGold); }
    // Taking the requests empties the log, so a second call counts only what was sent after the
    // first.
    std::ptrdiff_t Sent(std::string_view request) { return std::ranges::count(TakeRequests(), request); }

    // The requests that opening the map sends are thrown away at the end, so that they don't show
    // up in a later count.
    void OpenMap()
    {
        Go(SceneType::EDungeonList);
        Pass(1);
        TakeRequests();
    }
};

TEST_F(IdleMap, TheChestIsCollectedOnceAndStaysEmptyAfterARestart)
{
    OpenMap();
    const std::int64_t before = Gold(), waiting = WaitingGold();
    ASSERT_GT(waiting, 0);
    EXPECT_EQ(TextOf("TimeRewardGold"), BromExtentions::ValueToString(waiting));
    EXPECT_EQ(TextOf("TimeRewardRandomBox"), "2");

    // With presses 0.4 seconds apart and replies one second late, several presses fall while the
    // first claim is still unanswered. They must not send a second one.
    servers.DelayReplies(1);
    for (int press = 0; press < 4; ++press) {
        // A claim may bring a new rank, whose popup then covers the button; a tap that fails is
        // accepted only in that case.
        EXPECT_TRUE(SimulatedInput::TapNamed("BtnAutoPlayReward") || IsOpen("PopupBoxUserRankUp"_popup));
        GameServer::DungeonSceneJoinReq();
        Pass(0.4);
    }
    servers.DelayReplies(0);
    Pass(2);
    EXPECT_EQ(Sent("GetDungeonAutoPlayRewardReq"), 1);
    // This is a lower bound because the chest goes on filling between the reading and the claim.
    EXPECT_GE(Gold(), before + waiting);
    EXPECT_EQ(TextOf("TimeRewardRandomBox"), "0");
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup)) << "what was in the boxes";

    RestartBoth();
    OpenMap();
    // The chest starts to fill again at once, so what waits after the restart is compared with a
    // hundredth of the old amount and not with zero.
    EXPECT_LT(WaitingGold(), waiting / 100);
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, WhoLeavesTheMapBeforeTheReplySeesWhatWasInTheBoxes)
{
    OpenMap();
    // The reply comes three seconds late, after the menu has replaced the map, so showing the
    // contents must not depend on the map still being there.
    servers.DelayReplies(3);
    GameServer::GetDungeonAutoPlayRewardReq();
    Go(SceneType::EMenu);
    servers.DelayReplies(0);
    Settle();
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
}

TEST_F(IdleMap, CollectingMayBeRepeatedAfterEitherRefusal)
{
    OpenMap();
    const std::int64_t before = Gold();
    // A press leads to both of these requests, and each turn refuses one of them. Whatever blocks
    // a second claim while one is under way must be released on either path, or the last press
    // would pay nothing.
    for (const char* request : {"DungeonSceneJoinReq", "GetDungeonAutoPlayRewardReq"}) {
        RefuseNext(request);
        Press("BtnAutoPlayReward");
        EXPECT_NE(TakeRefusal(), 0) << request;
        PressBack();
    }
    EXPECT_EQ(Gold(), before);
    Press("BtnAutoPlayReward");
    EXPECT_GT(Gold(), before);
}

TEST_F(IdleMap, TheChestStopsFillingAtTheEndOfItsPeriod)
{
    OpenMap();
    // Six hours are enough to reach the end of the period, so the next six must add nothing. The
    // further 12 seconds span two steps of five with the map open, which would reveal a chest that
    // still counts.
    Advance(TimeSpan::FromHours(6));
    const std::int64_t full = WaitingGold();
    Advance(TimeSpan::FromHours(6));
    Pass(12);
    EXPECT_EQ(WaitingGold(), full);
    EXPECT_EQ(TextOf("TimeRewardGold"), BromExtentions::ValueToString(full));
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, FastRewardsPayWhatTheyShowUntilTheDaysAreUsedUp)
{
    Arrange([] { Server::Grant(ResourceType::TotalCash, -1, 1000); });
    OpenMap();
    Press("BtnSpeedAcquireReward");
    // The offer is read once, before the first purchase, and each of the four must pay exactly
    // that amount.
    const std::string offered = Named("Gains")->Find("Gold/Amount")->Get<Label>()->Text();
    for (int purchase = 0; purchase < 4; ++purchase) {
        const std::int64_t before = Gold();
        Pass(1);
        Press("Buy");
        EXPECT_EQ(BromExtentions::ValueToString(Gold() - before), offered);
        Pass(3); // a new rank has been announced
        PressBack();
    }
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("BtnSpeedAcquireReward");
    EXPECT_TRUE(IsOpen("PopupboxPush"_popup));
    // The button only announces that nothing is left. Sending the request without it shows that
    // the server refuses a fifth purchase by itself.
    GameServer::GetDungeonAutoPlayFastRewardReq();
    Settle();
    EXPECT_NE(TakeRefusal(), 0);

    Advance(TimeSpan::FromDays(1));
    EXPECT_THAT(TextOf("SpeedAcquireTime"), HasSubstr("0/4"));
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, ARankThatAFastRewardBringsOpensTheStageOnShow)
{
    const std::int32_t rank = BMContents::GetDungeonData(11)->OpenLv();
    Arrange([rank] {
        // The loop raises the experience to the end of each rank until the dungeon's rank is
        // reached; the decrement then leaves the player one point short. It relies on the rank
        // being worked out anew from the experience in each turn.
        auto& exp = Server::State().Exp = 0;
        while (BMUserInfo::GetUserRank() < rank)
            exp = BMUserInfo::GetCurrentRankMaxExp();
        --exp;
    });
    OpenMap();
    // The lock is held from before the purchase, so the check afterwards is on the same object and
    // needs no reopening of the map.
    const auto lock = Named("CurrentDungeon")->FindBelow("LockMark");
    EXPECT_TRUE(lock->IsShown());
    Press("BtnSpeedAcquireReward");
    Press("Buy");
    EXPECT_FALSE(lock->IsOn());
}

TEST_F(IdleMap, AFastRewardWhoseReplyIsLostHasCountedBeforeTheNextIsSold)
{
    Arrange([] { Server::Grant(ResourceType::TotalCash, -1, 1000); });
    const auto cash = [] { return BMUserInfo::GetResourceValue(ResourceType::TotalCash); };
    OpenMap();
    Press("BtnSpeedAcquireReward");
    // The delay is far longer than the test runs, so the links are cut before the reply can
    // arrive: the server has sold the reward and the client has not heard of it.
    servers.DelayReplies(1000);
    Press("Buy");
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    EXPECT_EQ(Named("Cost")->Find("Amount/Label")->Get<Label>()->Text(), "30");
    // Read after the reconnection, when the lost purchase is already paid, so the difference is
    // the price of the second one alone.
    const std::int64_t before = cash();
    Press("Buy");
    EXPECT_EQ(before - cash(), 30);
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, ThePartyFellsOneMonsterAfterAnotherAndItsHitsCountTheChestUp)
{
    OpenMap();
    // The link turns false once its object is gone, which is how the monster's fall is noticed
    // below.
    const auto first = Named("BonusMonster");
    ASSERT_TRUE(first);
    const std::string shown = TextOf("TimeRewardGold");
    Pass(15);
    EXPECT_TRUE(first);
    EXPECT_NE(TextOf("TimeRewardGold"), shown);
    // The monster has to outlast the first 15 seconds and fall within 40 more; the loop ends as
    // soon as it does.
    for (int second = 0; first && second < 40; ++second)
        Pass(1);
    EXPECT_FALSE(first);
    Pass(2);
    EXPECT_TRUE(Named("BonusMonster"));
    // Four units of the party and the new monster. Without a party only one is left, as the next
    // test shows.
    EXPECT_EQ(Scene::Root().GetAllBelow<DungeonSearchUnit>().size(), 5u);
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, WithoutAPartyTheMonsterIsAlone)
{
    BMUserInfo::State().UserUnitInfo.clear();
    OpenMap();
    Pass(8);
    EXPECT_EQ(Scene::Root().GetAllBelow<DungeonSearchUnit>().size(), 1u);
}

TEST_F(IdleMap, BoxesOpenOneAtATimeAndAreNeverMoreThanTheServerCounts)
{
    OpenMap();
    Refresh();
    ASSERT_TRUE(Named("Sighting0") && Named("Sighting1"));
    EXPECT_FALSE(Named("Sighting2"));

    EXPECT_TRUE(SimulatedInput::TapNamed("Sighting0/bossdungeonRewardBox"));
    Pass(0.35);
    // This tap comes 0.35 seconds after the first, while that box is still being opened. It must
    // send nothing, so one request goes out and the count drops from two to one.
    EXPECT_TRUE(SimulatedInput::TapNamed("Sighting1/bossdungeonRewardBox"));
    Refresh();
    Pass(2);
    EXPECT_EQ(Sent("CheckDetectMonsterReq"), 1);
    EXPECT_EQ(BMUserInfo::CheckDetectMonster(), 1);
    Refresh();
    EXPECT_FALSE(Named("Sighting0"));

    Advance(TimeSpan::FromDays(1));
    EXPECT_TRUE(Named("Sighting0") && Named("Sighting2"));
    ExpectStoreMatchesAccount();
}

TEST_F(IdleMap, AFoundBossIsKeptAndOfferedUntilItFlees)
{
    SignIn(PlayerKind::New);
    Arrange([] { Server::State().alienInfo->DetectMonState = 200; });
    // Whether a box holds a boss is left to chance, so boxes are opened until one turns up. The
    // limit keeps the loop from running on, and the size check below then fails.
    for (int box = 0; box < 200 && BMUserInfo::GetAlienDungeonList().empty(); ++box) {
        GameServer::CheckDetectMonsterReq(1, 0);
        Settle();
    }
    RestartBoth();
    OpenMap();
    const auto bosses = BMUserInfo::GetAlienDungeonList();
    ASSERT_EQ(bosses.size(), 1u);
    EXPECT_GT(BMUserInfo::GetAlienDungeonMonsterTotalHP(*bosses[0]), 0);
    GameServer::AlienDungeonOneInfoReq(bosses[0]->AccountID, bosses[0]->UID, 0);
    Settle();
    EXPECT_EQ(TakeRefusal(), 0);
    BMPopupBox::CloseAllPopupBox();

    // The list is asked for and the map left 0.1 seconds later, before the reply that takes 0.5.
    // The late reply must not open the popup over another screen.
    servers.DelayReplies(0.5);
    Pass(1);
    EXPECT_TRUE(SimulatedInput::TapNamed("AilienBossBtn"));
    Pass(0.1);
    PressBack();
    Settle();
    EXPECT_FALSE(IsOpen("PopupboxAlienBossList"_popup)) << "its screen has been left";
    servers.DelayReplies(0);
    OpenMap();

    Advance(TimeSpan::FromHours(3));
    Press("AilienBossBtn");
    EXPECT_FALSE(Named("AilienBossBtn")->IsShown());
}

TEST_F(IdleMap, TheStoryRushPaysWhatIsReachedAndHidesOnHard)
{
    OpenMap();
    const auto icon = Named("StoryRushIcon");
    EXPECT_TRUE(icon->Find("Alarm")->IsShown());
    Press("StoryRushIcon");
    Pass(1);
    // The bar has 150 units to a section: four are full, and (11 - 10) / (13 - 10) fills a third
    // of the fifth, which makes 650.
    EXPECT_NEAR(Named("ProgressBar")->transform.Width(), 150 * (4 + 1 / 3.0), 0.1) << "a third of the way from 10 to 13";
    // The later mission is claimed first, so the order of claims must not matter. The alarm stays
    // on until both are received.
    for (const std::int32_t id : {1612, 1602}) {
        EXPECT_TRUE(icon->Find("Alarm")->IsShown());
        Press(fmt::format("Mission{}", id));
        EXPECT_TRUE(BMUserInfo::GetMission(id)->IsReceived) << id;
        // Rewards open popups of their own; these are closed until only the mission list is left.
        while (BMPopupBox::GetCountActivePopupbox() > 1)
            PressBack();
        EXPECT_TRUE(Named(fmt::format("Mission{}", id))->FindBelow("CompleteObj")->IsShown());
    }
    PressBack();
    EXPECT_FALSE(icon->Find("Alarm")->IsShown());

    Press("DungeonDifficultNormal");
    Press("DungeonDifficultHardButton");
    EXPECT_FALSE(icon->IsShown());
    Press("DungeonDifficultHard");
    Press("DungeonDifficultNormalButton");
    EXPECT_TRUE(icon->IsShown());
    ExpectStoreMatchesAccount();
}

} // namespace
