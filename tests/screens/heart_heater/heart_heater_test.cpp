/*
 * Plays the Heart Heater mode by pressing its buttons against a server that runs inside the test,
 * then checks the run, the tokens and the requests that were sent. Tests that need a special
 * starting point change the run on the server first and enter the mode afterwards. From there the
 * path is the map, a point, the team screen, the battle, the boon popup, the result and the map
 * again, and the fixture has a helper for most of these steps. Several tests drop or refuse a
 * reply midway to show that nothing is lost or paid twice.
 */
#include "data/player/battles/heart_heater.h"

#include "base/record_lists.h"
#include "base/settings.h"
#include "battle/core/battle.h"
#include "battle/units/base_play_unit.h"
#include "content/rows/heart_heater_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/json/json.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/heart_heater.h"
#include "sample/server/core/handler.h"
#include "screens/heart_heater/heart_heater_map.h"
#include "support/mode_test.h"
#include "widgets/team/team_launch_scene.h"

namespace {

using namespace BMUserInfo;
using enum HeartHeaterMapType;
using testing::IsEmpty;

// Tests that set pointIndex to this value also mark vecPointRoute.back() as cleared, so it must
// stay the index of the route's last point.
constexpr std::int32_t BossPoint = 10;

// Reads the client's copy of the run, while ArrangeRun changes the server's. The pointer is not
// checked, so the client must already hold a run.
const BRHeartHeaterInfo& RunInfo()
{
    return *State().heartHeaterInfo;
}

// Tests compare this balance before and after an action, so the amount the veteran starts with
// does not matter.
std::int64_t Tokens()
{
    return GetResourceValue(ResourceType::RoguelikeInstantPoint);
}

// The veteran stands on the first point of the second chapter, with one hero of the party fallen.
class HeartHeaterRun : public ModeTest {
protected:
    // The change is made to the server's record, which is why tests call it before they enter the
    // mode.
    void ArrangeRun(const std::function<void(BRHeartHeaterInfo&)>& change)
    {
        OnServer([&] { change(*Server::Own<BRHeartHeaterInfo>()); });
    }

    // The party is whole, and stands before that dungeon.
    void ArrangeBattle(std::int32_t dungeonID)
    {
        // Dropping the unit entries removes wounds and deaths alike. Clear goes back to 0 so that
        // the first point can be fought again, which tests then do with OpenTeamScreenAt(1).
        ArrangeRun([&](auto& run) {
            run.vecUnitInfo.clear();
            run.vecPointRoute.front()->Clear = 0;
            run.vecPointRoute.front()->PointValue = dungeonID;
        });
    }

    void Enter()
    {
        Go(SceneType::EWorldScene);
        Press("RoguelikeBtn");
    }

    void EnterMap()
    {
        Enter();
        Press("JoinBtn");
    }

    void PressPoint(std::int32_t index)
    {
        Pass(1);
        // Points from 8 on are pressed with the map scrolled to its right end. The others are
        // pressed with the scroll as it stands.
        if (index > 7)
            Scene::Root().GetBelow<HeartHeaterMap>()->scrollRect->SetHorizontalPosition(1);
        Press(fmt::format("Point{}", index));
    }

    // Gives the first point in route order that can be moved to and is, or is not, a spring. Every
    // other type counts as "not a spring", the boss included. Without a match the result is -1,
    // for which PressPoint would look for "Point-1".
    static std::int32_t PointAhead(bool isSpring)
    {
        for (const auto& point : RunInfo().vecPointRoute)
            if (IsMovableHeartHeaterRoute(point->PointIndex) && (point->PointType == ToInt(Recurrection)) == isSpring)
                return point->PointIndex;
        return -1;
    }

    void OpenTeamScreenAt(std::int32_t index)
    {
        PressPoint(index);
        Press("JoinBtn");
        // A failed ASSERT_EQ leaves only this helper, and the calling test goes on. A loop around
        // it therefore has to look at HasFailure itself.
        ASSERT_EQ(BMScene::CurrentScene(), SceneType::EHeartHeaterTeamSetting);
    }

    void GoToSpring()
    {
        PressPoint(PointAhead(/*isSpring=*/true));
        Press("Yes");
    }

    // Needs the team screen open and a fight the party wins, since it waits for the boon popup
    // that follows a win. It confirms that popup without picking a boon first.
    void WinQuickly()
    {
        Press("AutoStartBtn");
        PlayToPopup("PopupBoxHeartHeaterDungeonBuffSelect"_popup);
        Press("Frame/ConfirmBtn");
        LeaveResult();
    }

    // Serves wins and defeats alike, as both end on the result screen and lead back to the map.
    void LeaveResult()
    {
        PlayToResult();
        PressBack();
        ASSERT_EQ(BMScene::CurrentScene(), SceneType::EHeartHeaterMain);
    }

    void CollectChapter()
    {
        PlayToPopup("PopupboxGetRewardHeartHeater"_popup);
        Pass(0.5);
        Press("Collect");
    }

    // The whole run is compared as JSON, so a change in any written field shows, not just in those
    // a test thought of. EnterMap presses "JoinBtn", so a road must have been chosen before.
    void ExpectRunSurvivesARestart()
    {
        const std::string before = ToJson(RunInfo());
        ExpectStoreMatchesAccount();
        RestartBoth();
        EnterMap();
        EXPECT_EQ(ToJson(RunInfo()), before);
    }
};

TEST_F(HeartHeaterRun, AChapterIsPlayedFromTheFirstChoiceToTheNextChapter)
{
    // An empty run makes the mode open on the choice of a road instead of on a map.
    ArrangeRun([](auto& run) { run = {}; });
    const std::int64_t tokensBefore = Tokens();
    Enter();
    Press("SelectStoryGroupBtn");
    Press("JoinBtn");
    // HasFailure ends the loop when a step goes wrong. Otherwise a chapter that never gets cleared
    // would keep it running forever.
    while (!IsClearHeartHeaterCurrentChapter() && !HasFailure()) {
        OpenTeamScreenAt(PointAhead(/*isSpring=*/false));
        WinQuickly();
    }
    EXPECT_EQ(GetHeartHeaterMapType(GetHeartHeaterCurrentIndex()), BossDungeon);
    EXPECT_FALSE(GetHeartHeaterPassiveIDList().empty());
    CollectChapter();
    EXPECT_GT(Tokens(), tokensBefore + 70);

    // Empties the list of requests, so that the check below sees only what "ConfirmBtn" sends.
    TakeRequests();
    Press("ConfirmBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty()) << "no grade is chosen";
    PressBack();
    Press("Lower");
    Press("ConfirmBtn");
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"Chapter 2", "D+1"}));
    EXPECT_EQ(GetHeartHeaterCurrentIndex(), 0);
    ExpectRunSurvivesARestart();
}

TEST_F(HeartHeaterRun, TheLastChapterEndsInTheFinishAndIsPaidOnce)
{
    ArrangeRun([](auto& run) {
        // At chapterIndex 2 collecting the reward leads to the finish popup, where an earlier
        // chapter would lead to the choice of a grade.
        run.chapterIndex = 2;
        run.pointIndex = BossPoint;
        run.vecPointRoute.back()->Clear = 1;
    });
    EnterMap();
    CollectChapter();
    EXPECT_TRUE(IsOpen("PopupBoxHeartHeaterChapterFinish"_popup));
    Pass(3);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);

    // Sends the claim a second time, past the screens. The server must refuse it, and the store
    // must still match the account.
    GameServer::CompleteHeartHeaterChapterGradeReq();
    Settle();
    EXPECT_EQ(TakeRefusal(), ToInt(BMError::Error_HeartHeaterCurrentChapterCleared));
    ExpectStoreMatchesAccount();
}

TEST_F(HeartHeaterRun, AChapterLeadsOnThoughItsRewardIsAHeroOrNothing)
{
    const auto hero = Ref<HHChapterViewItemInfo>::Make(*BMHeartHeater::Tables().chapterViewItemInfo.front());
    hero->type1 = ToInt(ResourceType::Unit);
    // Looks for a hero the veteran does not own yet. The result of FindFirst is used unchecked, so
    // the unit list must contain such a hero.
    const auto isNew = [](const UnitInfo& row) { return BMUnit::CheckUnitHero(row.UnitID) && !GetUnitInfoFromID(row.UnitID); };
    hero->type2 = FindFirst(BMUnit::GetUnitInfoList(), isNew)->UnitID;
    hero->val1 = 1;
    // The first pass rewards a hero, the second has an empty reward table. Both must end at the
    // choice of the next chapter.
    for (const Rows<HHChapterViewItemInfo>& rewards : {Rows<HHChapterViewItemInfo>{hero}, {}}) {
        BMHeartHeater::Tables().chapterViewItemInfo = rewards;
        ArrangeRun([&](auto& run) {
            // Road and grade come from the reward row, so that the row fits this run. clearChapter
            // is reset because the first pass has already claimed the chapter.
            run.storyGroupID = hero->StoryGroup;
            run.chapterGrade = hero->chapterGrade;
            run.clearChapter = false;
            run.pointIndex = BossPoint;
            run.vecPointRoute.back()->Clear = 1;
        });
        EnterMap();
        Pass(1);
        EXPECT_EQ(IsOpen("PopupboxGetRewardUnit"_popup), !rewards.empty());
        if (!rewards.empty()) {
            GameServer::JoinaHeartHeaterReq(); // as after a lost reply
            Settle();
            // Joining again must not put the chapter choice over the hero popup. It may open only
            // once that popup is closed.
            EXPECT_FALSE(IsOpen("PopupBoxHeartHeaterChapterSelect"_popup));
            BMPopupBox::ClosePopupBox("PopupboxGetRewardUnit"_popup);
            Settle();
        }
        EXPECT_TRUE(IsOpen("PopupBoxHeartHeaterChapterSelect"_popup));
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }
}

TEST_F(HeartHeaterRun, AChapterLeadsOnThoughTheReplyWithItsRewardIsLost)
{
    ArrangeRun([](auto& run) {
        run.pointIndex = BossPoint;
        run.vecPointRoute.back()->Clear = 1;
    });
    Enter();
    // Holds the reply back long enough for the link to be cut after the claim was sent but before
    // its answer arrives.
    servers.DelayReplies(1000);
    ASSERT_TRUE(SimulatedInput::TapNamed("JoinBtn"));
    std::ptrdiff_t claims = 0;
    // TakeCountOf removes what it counts, so the counts are added up from one check to the next.
    PlayUntil([&] { return (claims += TakeCountOf("CompleteHeartHeaterChapterGradeReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToPopup("PopupBoxHeartHeaterChapterSelect"_popup);
    // 0 means no refusal: a claim repeated after the lost reply must not end in an error.
    EXPECT_EQ(TakeRefusal(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(HeartHeaterRun, ARoadNeedsItsRankAndARefusedChoiceCanBeMadeAgain)
{
    ArrangeRun([](auto& run) { run = {}; });
    Enter();
    // Four roads further on, the veteran's rank is too low, so pressing select must send nothing.
    for (int step = 0; step < 4; ++step)
        Press("NextStoryGroupBtn");
    TakeRequests();
    Press("SelectStoryGroupBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    PressBack();

    Press("PreviousStoryGroupBtn"); // asks for just the veteran's rank
    // Only the next request is refused. The second press has to get through, and it selects road
    // 4, the one a step before the locked road.
    RefuseNext("SelectHeartHeaterReq");
    Press("SelectStoryGroupBtn");
    PressBack();
    Press("SelectStoryGroupBtn");
    EXPECT_EQ(GetHeartHeaterStoryGroup(), 4);
}

TEST_F(HeartHeaterRun, TheSpringHealsTheLivingOnceAlsoAfterARefusal)
{
    EnterMap();
    GoToSpring();
    // Switching to revival and back must leave healing usable.
    Press("ResurrectionBtn");
    Press("HealBtn");
    RefuseNext("HeartHeaterHealAllReq");
    Press("ConfirmHealBtn");
    Press("Yes");
    PressBack();
    Press("ConfirmHealBtn");
    Press("Yes");
    Pass(2);
    // The run starts with four entries, one fallen hero and three wounded. Healing removes the
    // three, so 1 is left, and it must be the fallen one.
    ASSERT_EQ(RunInfo().vecUnitInfo.size(), 1u);
    EXPECT_TRUE(RunInfo().vecUnitInfo.front()->isDie);

    // A used spring must not open again when its point is pressed.
    PressPoint(GetHeartHeaterCurrentIndex());
    EXPECT_FALSE(IsOpen("PopupBoxHeartHeaterResurrection"_popup));
    ExpectRunSurvivesARestart();
}

TEST_F(HeartHeaterRun, TheSpringRevivesTheChosenHero)
{
    EnterMap();
    GoToSpring();
    Press("ResurrectionBtn");
    Press("Content/Origin");
    Press("ConfirmResurrectionBtn");
    Press("Yes");
    Pass(2);
    EXPECT_THAT(GetHeartHeaterDiedUnitList(), IsEmpty());
    // Revival removes only the chosen hero's entry: 4 - 1 = 3.
    EXPECT_EQ(RunInfo().vecUnitInfo.size(), 3u) << "the others keep their wounds";
    EXPECT_FALSE(IsOpen("PopupBoxHeartHeaterResurrection"_popup));
}

TEST_F(HeartHeaterRun, WithNobodyFallenTheSpringStaysOnHealing)
{
    ArrangeRun([](auto& run) { run.vecUnitInfo.clear(); });
    EnterMap();
    GoToSpring();
    // The second attempt shows that the first left the screen in a state where the notice can
    // appear again.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Press("ResurrectionBtn");
        EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
        PressBack();
    }
    Press("ConfirmHealBtn");
}

TEST_F(HeartHeaterRun, TheGradeThatWasChosenLastIsTheNextChapters)
{
    ArrangeRun([](auto& run) {
        run.pointIndex = BossPoint;
        run.vecPointRoute.back()->Clear = 1;
        // The reward counts as already claimed, so entering the map leads straight to the choice
        // of a grade.
        run.clearChapter = true;
    });
    EnterMap();
    PressBack(); // without a choice there is no way on
    Press("Lower");
    RefuseNext("SelectHeartHeaterChapterGradeReq");
    Press("ConfirmBtn");
    PressBack();
    // The choice moves from Lower to Higher, Lower and Higher again before it is confirmed, so the
    // last Higher must win over the refused Lower.
    for (const auto* button : {"Higher", "Lower", "Higher", "ConfirmBtn"})
        Press(button);
    EXPECT_EQ(GetHeartHeaterCurrentChapterGrade(), HeartHeaterChapterGrade::PlusPlus);
    EXPECT_EQ(GetHeartHeaterDiedUnitList().size(), 1u) << "losses outlast a chapter";
}

TEST_F(HeartHeaterRun, AFallenHeroStaysOutAndTheOthersBringWoundsAndBoons)
{
    EnterMap();
    OpenTeamScreenAt(PointAhead(/*isSpring=*/false));
    const std::int64_t fallen = GetHeartHeaterDiedUnitList().at(0);
    TakeRequests();
    // With the fallen hero still in the team, the start button must not send a request.
    Press("GameStartBtn");
    EXPECT_THAT(TakeRequests(), IsEmpty());
    PressBack();

    const auto screen = Scene::Root().GetBelow<TeamLaunchScene>();
    // This first click takes the fallen hero out of the party. The loop then tries to bring the
    // hero back, once by click and once by drop, and both must fail.
    screen->OnClickChangeUnit(fallen);
    for (const bool isDropped : {false, true}) {
        isDropped ? screen->ReplaceUnit(-1, fallen) : screen->OnClickChangeUnit(fallen);
        Settle();
        EXPECT_FALSE(screen->CheckContainParty(fallen));
        PressBack();
    }
    Pass(1);
    Press("GameStartBtn");
    PlayToControl();
    const auto heroes = BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p);
    EXPECT_EQ(heroes.size(), 3u);
    for (const auto& hero : heroes) {
        // Each hero must enter with the HP kept in the run. The lookup is used unchecked, which
        // works because the three living heroes all have an entry.
        EXPECT_EQ(std::int64_t(hero->currentHP), GetHeartHeaterUnitInfo(hero->unitInfo->UID)->unitHP);
        EXPECT_THAT(hero->bonusPassive, testing::IsSupersetOf(GetHeartHeaterPassiveIDList()));
    }

    const std::string before = ToJson(RunInfo());
    // Giving up must cost nothing, so the run has to read exactly as it did before.
    GiveUp();
    LeaveResult();
    EXPECT_EQ(ToJson(RunInfo()), before);
}

TEST_F(HeartHeaterRun, ADefeatFellsThePartyAndTheNextAttemptMeetsTheSameFoes)
{
    ArrangeBattle(55622);
    ArrangeRun([](auto& run) {
        // Each hero enters with 1 HP, which makes the defeat certain. ArrangeBattle has to come
        // first, because it clears the list that is filled here.
        for (const auto& hero : GetPartyUnitInfo(ContentsType::HeartHeaterDungeon))
            run.vecUnitInfo.push_back(Ref<BRHeartHeaterUnitInfo>::Of({hero->UID, 1, 1000}));
        run.currentWave = 1;
        // One foe is recorded as dead in wave 1, so the battle must open in that wave with a
        // single foe standing.
        run.vecCurrMonsterInfo = {Ref<BRHeartHeaterUnitInfo>::Of({ToInt(EUnitPosition::EBack_1), 0, 900, true})};
    });
    EnterMap();
    OpenTeamScreenAt(1);
    Press("AutoStartBtn");
    PlayToResult();
    const auto foes = BattleScene()->battle->GetTeamUnits(UnitTeam::Team2p);
    ASSERT_EQ(foes.size(), 1u);
    EXPECT_EQ(foes.front()->waveTurn, 1);
    LeaveResult();

    EXPECT_EQ(GetHeartHeaterDiedUnitList().size(), 4u);
    EXPECT_EQ(GetHeartHeaterCurrentWave(), 1);
    EXPECT_TRUE(IsDiedHeartHeaterMonster(ToInt(EUnitPosition::EBack_1)));
    // The foe that survived keeps its HP in the run, and the restart below must not lose it.
    EXPECT_GT(GetHeartHeaterMonsterInfo(EUnitPosition::EFront_1)->unitHP, 0);
    ExpectRunSurvivesARestart();
}

TEST_F(HeartHeaterRun, TheHardestRoadIsBeyondTheVeteransTeam)
{
    // The same dungeon as in the defeat above, but with a whole party, so the loss comes from the
    // foes' strength and not from wounds.
    ArrangeBattle(55622);
    EnterMap();
    OpenTeamScreenAt(1);
    Press("AutoStartBtn");
    LeaveResult();
    EXPECT_FALSE(IsClearHeartHeaterRoute(1));
}

TEST_F(HeartHeaterRun, AWinWhoseReplyIsLostIsReportedAgainAndPaidOnce)
{
    ArrangeBattle(55101);
    EnterMap();
    const std::int64_t tokensBefore = Tokens();
    OpenTeamScreenAt(1);
    Press("AutoStartBtn");
    PlayToPopup("PopupBoxHeartHeaterDungeonBuffSelect"_popup);
    // Going back from the boon popup must not report the win, as no boon has been confirmed yet.
    PressBack();
    EXPECT_EQ(TakeCountOf("HeartHeaterDungeonEndReq"), 0);

    servers.DelayReplies(1000);
    ASSERT_TRUE(SimulatedInput::TapNamed("Frame/ConfirmBtn"));
    std::ptrdiff_t ends = 0;
    PlayUntil([&] { return (ends += TakeCountOf("HeartHeaterDungeonEndReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    // The loop above already took the first report, so this 1 is the repeat after the lost reply.
    EXPECT_EQ(TakeCountOf("HeartHeaterDungeonEndReq"), 1);
    EXPECT_FALSE(IsOpen("PopupBoxHeartHeaterDungeonBuffSelect"_popup));
    // One payment is 8 tokens. If the repeated report were paid too, the balance would rise by 16.
    EXPECT_EQ(Tokens(), tokensBefore + 8);
    ExpectStoreMatchesAccount();
}

TEST_F(HeartHeaterRun, AWinIsReportedAlsoWhenNoBoonCanRise)
{
    ArrangeBattle(55101);
    ArrangeRun([](auto& run) {
        run.vecPassiveInfo.clear();
        // All six boon types stand at 3, so none can go higher. The popup must still appear and
        // its confirmation must still report the win.
        for (std::int32_t passiveType = 1; passiveType <= 6; ++passiveType)
            run.vecPassiveInfo.push_back(Ref<BRHeartHeaterPassiveInfo>::Of({passiveType, 3}));
    });
    EnterMap();
    OpenTeamScreenAt(1);
    WinQuickly();
    EXPECT_TRUE(IsClearHeartHeaterRoute(1));
}

TEST_F(HeartHeaterRun, ATesterSeesASkippedBattleAgainBeforeItIsReported)
{
    ArrangeBattle(55101);
    EnterMap();
    // Set before the team screen opens, because the skip button pressed there is meant for
    // testers.
    Settings::Current().bromserverInfo.isReal = false;
    OpenTeamScreenAt(1);
    Press("HeartHeaterSkipQABtn");
    Press("AutoStartBtn");
    PlayToPopup("PopupBoxHeartHeaterDungeonBuffSelect"_popup);
    // By the time the popup shows, the battle must be running unskipped, and the replay must not
    // have sent a second start request.
    EXPECT_FALSE(BattleScene()->battle->skipBattle);
    EXPECT_EQ(TakeCountOf("HeartHeaterDungeonStartReq"), 1);
}

TEST_F(HeartHeaterRun, TheEndOfTheSeasonLeadsToTheHubAndToANewRun)
{
    EnterMap();
    // Only the server's clock moves, so the client still shows the old run and learns of the
    // season's end from the refusal.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(14)); });
    PressPoint(PointAhead(/*isSpring=*/false));
    Press("JoinBtn");
    EXPECT_EQ(TakeRefusal(), ToInt(BMError::Error_HeartHeaterTimeOut));
    PressBack();
    PressBack();

    Refresh();
    Pass(4);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    Enter();
    // -1 means that no road is chosen, so the old run is gone.
    EXPECT_EQ(GetHeartHeaterStoryGroup(), -1);
}

TEST_F(HeartHeaterRun, ANewLoginInTheNextSeasonEndsTheRunOnShow)
{
    // Moves the server on by 14 days and logs in again, as a device does that wakes up after a
    // long sleep.
    const auto sleepIntoTheNextSeason = [this] {
        servers.Run([] { Server::Advance(TimeSpan::FromDays(14)); });
        Session().ConnectCenterServer();
        Settle();
    };
    Enter();
    // The first change of season comes while a road is being chosen, and choosing must still work.
    // The second comes with the map open, and there it must lead out to the hub.
    sleepIntoTheNextSeason();
    Press("SelectStoryGroupBtn");
    Press("JoinBtn");
    sleepIntoTheNextSeason();
    Pass(3);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

TEST_F(HeartHeaterRun, TheStallTakesTokens)
{
    Enter();
    Press("ShopBtn");
    const std::int64_t tokensBefore = Tokens();
    Press("PurchaseBtn");
    Press("BuyBtn");
    // The purchase costs 300 tokens, and the store check below shows that client and server agree
    // on the new balance.
    EXPECT_EQ(Tokens(), tokensBefore - 300);
    ExpectStoreMatchesAccount();
}

} // namespace
