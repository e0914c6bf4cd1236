/*
 * Takes the player through the arena from its door to the lobby, a battle, the result and back,
 * and checks points, tickets, opponents and rewards. Knock and Enter lead in, StartAgainstWeakest
 * starts a battle and LeaveResult returns to the lobby, each relying on the scene the one before
 * has left. Many tests delay, refuse or cut replies at a chosen moment to see that a start or an
 * end counts once. TakeCountOf starts over after each reading, so the order of those calls is part
 * of a test.
 */
#include "base/enums/modes/arena_match_user_reset_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/all.h"
#include "battle/core/battle_mode.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_stats.h"
#include "data/player/battles/arena.h"
#include "data/player/battles/battle_random.h"
#include "data/player/modes/arena_offer.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "data/rules/missions/missions.h"
#include "engine/core/device_clock.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/tutorial.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/arenas.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/battles.h"
#include "screens/sign_in/interrupted_battle.h"
#include "support/missing_pack.h"
#include "support/mode_test.h"
#include "support/running_events.h"
#include "widgets/team/party_editor.h"

using BMScene::CurrentScene;
using BMUserInfo::GetResourceValue;
using BMUserInfo::State;
using testing::Contains;

namespace {

// The inherited constructors let NewInArena ask for another kind of player.
class Arena : public ModeTest {
protected:
    using ModeTest::ModeTest;

    // Stops right after the door is pressed. News of a league, or a demand for a defence team, may
    // be in the way then, and tests about those begin here.
    void Knock()
    {
        Go(SceneType::EMenu);
        Press("ArenaBtn");
        Press("Doors/arenaBtn");
    }

    // Past the veteran's unclaimed league.
    void Enter()
    {
        Knock();
        DismissTier();
    }

    // Closes up to two league popups, or none, and then insists on the lobby. A failure ends this
    // helper but not the test that called it.
    void DismissTier()
    {
        for (int popup = 0; popup < 2 && IsOpen("PopupboxPVPTierUp"_popup); ++popup)
            PressBack();
        ASSERT_EQ(CurrentScene(), SceneType::EPvPEntrance);
    }

    // Presses back while the battle scene is still open, at most three times, so a result that
    // cannot be left fails the test instead of hanging it.
    void LeaveResult()
    {
        PlayToResult();
        for (int popup = 0; popup < 3 && CurrentScene() == SceneType::EPvP; ++popup)
            PressBack();
        DismissTier();
    }

    void StartAgainstWeakest()
    {
        Enter();
        Press("Card4/opponentObj/matchBtn");
        Press("btnStart");
    }

    static std::int64_t Tickets() { return GetResourceValue(ResourceType::ArenaTicket); }
    static std::int32_t Points() { return State().userArenaInfo->iMatchPoint; }
    // 1 is a win, 0 a defeat and -1 an opponent not fought yet. The index counts from zero, so
    // Card4 is opponent 3.
    static std::int32_t ResultAgainst(std::size_t card) { return State().userArenaMatchUser.at(card)->iMatchResult; }
};

// A new player with no defence team stored yet, unlike the veteran of the other tests.
class NewInArena : public Arena {
protected:
    NewInArena() : Arena(PlayerKind::New)
    {
        Arrange([] {
            Server::Grant(ResourceType::CharEXP, -1, 150'000);
            Server::Count(CollectionType::DungeonClearCount, 3); // opens the door
        });
    }
};

TEST_F(Arena, ANewLeagueWaitsForWhoeverIsThereToReadOfIt)
{
    const EPopupboxType League = "PopupboxPVPTierUp"_popup;
    // The news arrives when the player has already gone on to his heroes. It must not open there,
    // nor be lost: the next knock shows it.
    servers.DelayReplies(3);
    Knock();
    Go(SceneType::EUnitList);
    Pass(3);
    EXPECT_FALSE(IsOpen(League));
    Knock();
    EXPECT_TRUE(IsOpen(League));
}

TEST_F(Arena, AWinPaysAndOpensSkippingAndAllIsKeptOverARestart)
{
    Enter();
    const std::int32_t points = Points(), winPoints = BMMission::GetArenaAttackWinPoint();
    const auto gold = GetResourceValue(ResourceType::Gold);
    Press("Card3/opponentObj/matchBtn");
    // One step to the right of Card3 is the last opponent, index 3, whose result is checked below.
    Press("btnRight");
    EXPECT_THAT(ShownTexts(), Contains(State().userArenaMatchUser.back()->brArenaInfo->strNickname));
    // Skipping is still closed before the first win, so the press must not reach the server.
    Press("btnSkipStart");
    EXPECT_EQ(TakeCountOf("JoinArenaReq"), 0);

    Pass(3);
    Press("btnStart");
    PlayToControl();
    Press("autoBtn");
    LeaveResult();
    EXPECT_EQ(ResultAgainst(3), 1);
    EXPECT_GT(Points(), points);
    EXPECT_EQ(BMMission::GetArenaAttackWinPoint(), winPoints + 1);
    EXPECT_GT(GetResourceValue(ResourceType::Gold), gold);
    // One of five tickets is spent; the skipped battle below takes the second.
    EXPECT_EQ(Tickets(), 4);

    // From the team screen too, the battle leads back to the lobby.
    Press("Card1/opponentObj/matchBtn");
    Press("btnTeamSetting");
    Press("btnSkipStart");
    LeaveResult();
    EXPECT_EQ(Tickets(), 3);
    ExpectStoreMatchesAccount();

    RestartBoth();
    Enter();
    EXPECT_EQ(ResultAgainst(3), 1);
    // Nothing asks for a price here, so this exchange is free, and the new opponents start at -1.
    Press("btnResetMatchList");
    EXPECT_EQ(ResultAgainst(3), -1);
    PressBack();
    EXPECT_EQ(CurrentScene(), SceneType::EMenu);
    ExpectStoreMatchesAccount();
}

TEST_F(Arena, AListThatIsAskedForTwiceOpensOnce)
{
    Enter();
    // Both presses fall into the four seconds before the reply, so the second must neither ask
    // again nor open a second list.
    servers.DelayReplies(4);
    Press("btnHistory");
    Pass(0.5);
    Press("btnHistory");
    Pass(6);
    EXPECT_EQ(TakeCountOf("AreanBattleLogReq"), 1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
}

TEST_F(Arena, OpponentsWhoseListIsLostAreShownAfterTheNextLogin)
{
    Enter();
    servers.DelayReplies(1000);
    Press("btnResetMatchList");
    Press("Yes");
    EXPECT_EQ(TakeCountOf("ChangeArenaMatchUserReq"), 1);
    // The server has changed the opponents, but the player's side never hears of it. If the next
    // login did not bring the new list, the start below would name someone no longer offered and
    // be refused.
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    Press("Card4/opponentObj/matchBtn");
    Press("btnStart");
    EXPECT_EQ(CurrentScene(), SceneType::EPvP);
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(Arena, ADoubleTapThatLeavesABattleExchangesNoOpponents)
{
    Knock();
    Press("OkBtn"); // or his league is announced again
    CloseRewards();
    Press("Card4/opponentObj/matchBtn");
    Press("btnStart");
    GiveUp();
    PlayToResult();
    // The place of the button is kept because the second tap lands there after the scene has
    // changed, where the lobby has its button for new opponents.
    const auto leave = SimulatedInput::PointOfNamed("CloseBtn");
    ASSERT_TRUE(leave);
    TakeRequests();
    for (int tap = 0; tap < 2; ++tap) {
        SimulatedInput::Tap(*leave);
        Pass(0.25);
    }
    EXPECT_EQ(CurrentScene(), SceneType::EPvPEntrance);
    EXPECT_EQ(TakeCountOf("ChangeArenaMatchUserReq"), 0);
    Pass(0.5);
    // The same place works once the lobby has been open for a moment. This also proves that the
    // second tap above did hit the button and was ignored.
    SimulatedInput::Tap(*leave);
    Settle();
    EXPECT_EQ(TakeCountOf("ChangeArenaMatchUserReq"), 1) << "they were due";
}

TEST_F(Arena, OpponentsWhoComeLateReplaceTheOneOnTheReadyScreen)
{
    Enter();
    servers.DelayReplies(2);
    // The reply takes two seconds, and the ready screen is reached after one and a half, still
    // with an old opponent. When the new list arrives, that screen must give way to the lobby.
    Press("btnResetMatchList");
    SimulatedInput::TapNamed("Yes");
    Pass(0.5);
    SimulatedInput::TapNamed("Card4/opponentObj/matchBtn");
    Pass(1);
    ASSERT_EQ(CurrentScene(), SceneType::EPvPReady);
    Settle();
    EXPECT_EQ(CurrentScene(), SceneType::EPvPEntrance);
}

TEST_F(Arena, OnlyTheDoorThatWasPressedLastOpens)
{
    Go(SceneType::EMenu);
    Press("ArenaBtn");
    servers.DelayReplies(3);
    // This door's reply is still on its way when the player goes back and picks the other one; it
    // must not open the arena later.
    SimulatedInput::TapNamed("Doors/arenaBtn");
    Pass(0.5);
    PressBack();
    servers.DelayReplies(3);
    Press("ArenaBtn");
    SimulatedInput::TapNamed("Doors/tagArenaBtn");
    Pass(8);
    Settle();
    EXPECT_EQ(CurrentScene(), SceneType::ETagArenaEntrance);
}

TEST_F(Arena, WhoComesBackFromAnotherStageStillFightsHere)
{
    Enter();
    Press("Card4/opponentObj/matchBtn");
    // Leaves a dungeon set as the current contents, as a visit to another stage would. The ready
    // screen must set its own again when the player returns, or the start would be for the wrong
    // battle.
    BMUserInfo::SetContents(ContentsType::Dungeon, 1);
    BMScene::LoadScene(SceneType::EInventory);
    Settle();
    PressBack();
    Press("btnStart");
    EXPECT_EQ(CurrentScene(), SceneType::EPvP);
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(Arena, ABattleThatCouldNotBeLoadedIsStartedAgainAndLeadsBackToTheLobby)
{
    // Both arenas follow the same path and differ in their buttons and scenes, so each case names
    // its own.
    const struct {
        const char *door, *start;
        SceneType battle, lobby;
    } cases[] = {{"Doors/arenaBtn", "GameStartBtn", SceneType::EPvP, SceneType::EPvPEntrance},
                 {"tagArenaBtn", "StartPvPBtn", SceneType::ETagArenaPlay, SceneType::ETagArenaEntrance}};
    for (const auto& [door, start, battle, lobby] : cases) {
        Go(SceneType::EMenu);
        Press("ArenaBtn");
        Press(door);
        CloseRewards(); // news of the league
        Press("Card4/opponentObj/matchBtn");
        Press("btnTeamSetting");
        // The battle's pack is gone just for this block: the start fails with an error, and the
        // same button must work again once the pack is back.
        WithoutPackOf(battle, [&] {
            Press(start);
            EXPECT_THAT(TakeErrors(), Contains(testing::HasSubstr("is missing")));
            Press("Confirm");
        });
        Press(start);
        ASSERT_EQ(CurrentScene(), battle);
        // The battle was started from the team screen, but going back from it must skip that
        // screen and reach the lobby.
        BMScene::PreScene();
        Settle();
        EXPECT_EQ(CurrentScene(), lobby);
    }
}

TEST_F(Arena, GivingUpLeavesOneRematch)
{
    StartAgainstWeakest();
    const std::int32_t points = Points();
    GiveUp();
    LeaveResult();
    EXPECT_LT(Points(), points);

    Press("Card4/opponentObj/reMatchBtn");
    Press("btnStart");
    GiveUp();
    LeaveResult();
    EXPECT_THAT(ShownTexts(), Contains("Lost"));
    // Three of the four opponents are left: the one who was fought twice has no further rematch.
    EXPECT_EQ(BMUserInfo::GetMatchablePvpMatchUserCount(), 3);
    ExpectStoreMatchesAccount();

    // The first free exchange is granted because a battle was fought; the second, sent straight
    // after it, is refused.
    for (const bool isRefused : {false, true}) {
        GameServer::ChangeArenaMatchUserReq(ToInt(ArenaMatchUserResetType::FreeChange));
        Settle();
        EXPECT_EQ(TakeRefusal() != 0, isRefused) << "who has fought may ask for new opponents once";
    }
}

TEST_F(Arena, AStartUnderWayIsNeitherRepeatedNorLeftAndOneWithoutATicketMayBeTriedAgain)
{
    Enter();
    Press("Card4/opponentObj/matchBtn");
    RefuseNext("JoinArenaReq", -160);
    Press("btnStart");
    // Closes the message about the refusal; the ready screen stays and the start can be pressed
    // again.
    PressBack();
    EXPECT_EQ(TakeCountOf("JoinArenaReq"), 1);

    // During the delay the button must not take another tap, and going back must not leave the
    // start behind.
    servers.DelayReplies(0.9);
    Press("btnStart");
    EXPECT_FALSE(SimulatedInput::TapNamed("btnStart"));
    PressBack();
    PlayToControl();
    EXPECT_EQ(TakeCountOf("JoinArenaReq"), 1);
    // Both sides must hold the same random seed for this battle. It is read on the player's side
    // before the lambda compares it on the server.
    OnServer([seed = BMUserInfo::GetPlayRandomSeed()] { EXPECT_EQ(State().brPlayState->iRandomSeed, seed); });
}

TEST_F(Arena, AnEndWhoseReplyIsLostCountsOnceThoughTheSeasonEndsMeanwhile)
{
    StartAgainstWeakest();
    PlayToControl();
    // Moves the server's clock alone, past the end of the season, while the battle is still
    // running.
    OnServer([] { Server::Advance(TimeSpan::FromDays(28)); });
    Press("autoBtn");
    PlayUntil([] { return BattleScene()->battle->checkGameEnd; });
    servers.DelayReplies(1000);
    std::ptrdiff_t ends = 0;
    // The end has been sent but its reply is held back, so cutting the link now loses the reply
    // and not the request.
    PlayUntil([&] { return (ends += TakeCountOf("PlayAreanRewardReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    LeaveResult();

    // The server logs each battle, so an end that was counted twice would add an entry too many.
    OnServer([] { EXPECT_EQ(Server::BattleLogs(ArenaKind::Arena).size(), 7u); });
    ASSERT_TRUE(IsOpen("PopupboxYesNo"_popup));
    Press("No");
    EXPECT_NE(State().userArenaInfo->iSeasonID, -1);
    EXPECT_LT(Points(), 1300);
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(Arena, ABattleThatWasKilledIsLostAtTheNextSignIn)
{
    StartAgainstWeakest();
    PlayToControl();
    RestartBoth();
    // Does at sign-in what the game does about a battle left open. The callback ignores the scene
    // it is given, because the test goes to the lobby by itself.
    RunAlways(InterruptedBattle::Resume([](SceneType) {}));
    Settle();
    Enter();
    EXPECT_EQ(ResultAgainst(3), 0);
    // The battle counts as lost, and its ticket is not given back.
    EXPECT_EQ(Tickets(), 4);
}

TEST_F(Arena, ARefusedEndLeadsToTheHub)
{
    StartAgainstWeakest();
    RefuseNext("PlayAreanRewardReq");
    GiveUp();
    PlayToPopup("PopupboxConfirm"_popup);
    // With its end refused the battle has no result to show, so it leads to the menu instead of
    // the lobby.
    Press("Confirm");
    EXPECT_EQ(CurrentScene(), SceneType::EMenu);
}

TEST_F(Arena, TheLobbyShowsTheNewPointsAlsoWithoutANewStanding)
{
    StartAgainstWeakest();
    const std::int32_t points = Points();
    PlayToControl();
    Press("autoBtn");
    // The lobby's own question about the standing fails, so the new points have to come from the
    // reply to the battle.
    RefuseNext("CheckArenaInfoReq");
    LeaveResult();
    EXPECT_EQ(CurrentScene(), SceneType::EPvPEntrance);
    EXPECT_GT(Points(), points);
}

TEST_F(Arena, NewOpponentsCostDiamondsUntilTheyAreDueAndCannotBeBoughtAtTheTop)
{
    Enter();
    const auto diamonds = GetResourceValue(ResourceType::TotalCash);
    // Copies the list, so the old opponents can still be compared after the exchange has replaced
    // them.
    const auto before = State().userArenaMatchUser;
    Press("btnResetMatchList");
    Press("Yes");
    EXPECT_EQ(GetResourceValue(ResourceType::TotalCash), diamonds - 10);
    for (const auto& opponent : State().userArenaMatchUser)
        EXPECT_FALSE(ArenaOffer::Selected(before, opponent->brArenaInfo->iAccountID));

    // They fall due while the player thinks about it.
    Press("btnResetMatchList");
    // Eleven minutes pass while the question is open. The exchange has become free by then, so
    // answering Yes must not take another ten diamonds.
    DeviceClock::Advance(TimeSpan::FromMinutes(11));
    Press("Yes");
    EXPECT_EQ(GetResourceValue(ResourceType::TotalCash), diamonds - 10);

    Advance(TimeSpan::FromMinutes(11));
    Press("btnResetMatchList");
    // Counts all the exchanges so far: one paid, one that fell due during the question and one
    // that was due before the press.
    EXPECT_EQ(TakeCountOf("ChangeArenaMatchUserReq"), 3);
    EXPECT_EQ(TakeRefusal(), 0);
    ExpectStoreMatchesAccount();

    // Sent directly, because the lobby would offer to pay instead; the exchange just made has
    // started the wait anew.
    GameServer::ChangeArenaMatchUserReq(ToInt(ArenaMatchUserResetType::FreeChange));
    Settle();
    EXPECT_NE(TakeRefusal(), 0) << "the next free ones are not due";
    BMPopupBox::CloseAllPopupBox();
    Settle();
    TakeRequests();

    // Set on the player's side alone. At this grade the button must answer with a message and send
    // nothing.
    State().userArenaInfo->iGrade = 7;
    Press("btnResetMatchList");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_EQ(TakeCountOf("ChangeArenaMatchUserReq"), 0);
}

TEST_F(Arena, TimeRewardsAndReachedMissionsAreClaimedOnce)
{
    Enter();
    const auto gold = GetResourceValue(ResourceType::Gold);
    Press("CollectBtn");
    Press("CollectBtn");
    EXPECT_EQ(TakeCountOf("AreanTierRewardReq"), 1);
    // Six waiting rewards at 200 gold each make 1200, paid once for two presses.
    EXPECT_EQ(GetResourceValue(ResourceType::Gold), gold + 6 * 200);

    Press("Goal2");
    // This goal is not reached, so the press shows its progress instead of claiming it.
    EXPECT_THAT(ShownTexts(), Contains("7/10"));
    PressBack();
    Press("Goal1");
    Pass(2);
    PressBack();
    // The goal is already claimed, so this second press must not send another request.
    Press("Goal1");
    EXPECT_EQ(TakeCountOf("GetMissionRewardReq"), 1);
    ExpectStoreMatchesAccount();
}

TEST_F(Arena, GoldThatWaitsKeepsTheRateOfTheLeagueThatEarnedIt)
{
    OnServer([] {
        // Counted before the points fall. The two checks on league and count make sure that the
        // league really changed and that something was waiting, or the equality would prove
        // nothing.
        const auto waiting = BMUserInfo::GetArenaTierRewardCount();
        const std::int32_t league = Server::StandingIn(ArenaKind::Arena)->iGrade;
        Server::SetPoints(ArenaKind::Arena, 0);
        EXPECT_NE(Server::StandingIn(ArenaKind::Arena)->iGrade, league);
        EXPECT_GT(waiting, 0);
        EXPECT_EQ(BMUserInfo::GetArenaTierRewardCount(), waiting);
    });
}

TEST_F(Arena, ATicketComesWhenItIsDueOrElseWithTheNextLogin)
{
    for (const bool isOnline : {true, false}) {
        Arrange([] {
            Server::Pay(ResourceType::ArenaTicket, -1, 1);
            // A ticket takes 3600 seconds, so a start 3580 seconds ago leaves 20 until the next
            // one.
            Server::Holding(ResourceType::ArenaTicket)->RegDate = Server::Now().AddSeconds(20 - 3600);
        });
        Enter();
        EXPECT_THAT(ShownTexts(), Contains("4/5"));
        // In the second round the ticket falls due while the server is out of reach, and the login
        // after that has to bring it.
        servers.SetReachable(isOnline);
        if (!isOnline)
            servers.CutLinks();
        Pass(60);
        servers.SetReachable(true);
        Pass(30);
        EXPECT_THAT(ShownTexts(), Contains("5/5"));
    }
}

TEST_F(NewInArena, HeIsHeldUntilHisDefenceIsStoredAndItThenAttacks)
{
    Knock();
    Press("Confirm");
    // Going back must not get him past the demand: the button for storing the team is still there.
    PressBack();
    Press("FixTeamBtn");
    EXPECT_THAT(ShownTexts(), Contains("Choose a hero first."));
    Press("Confirm");
    ASSERT_EQ(CurrentScene(), SceneType::EPvPDefenseTemSetting);
    // An empty team is turned down on the spot, without asking the server.
    EXPECT_EQ(TakeCountOf("ChangeArenaDefensePartyReq"), 0);

    // Puts a hero into the team through the editor's own handler instead of tapping his card.
    Scene::Root().GetBelow<PartyEditor>()->OnChangeUnit(BMUserInfo::GetUnitList().front()->UID);
    RefuseNext("ChangeArenaDefensePartyReq");
    Press("FixTeamBtn");
    Press("Confirm");
    // The team is stored this time, but fetching opponents fails. He must still reach the lobby,
    // whether or not a message comes first.
    RefuseNext("ChangeArenaMatchUserReq");
    Press("FixTeamBtn");
    if (IsOpen("PopupboxConfirm"_popup))
        Press("Confirm");
    DismissTier();

    Press("Card4/opponentObj/matchBtn");
    Press("btnStart");
    PlayToControl();
    // The attacking team was never set up; its one hero comes from the defence just stored.
    EXPECT_EQ(BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p).size(), 1u);
    GiveUp();
    LeaveResult();
    ExpectStoreMatchesAccount();
}

TEST_F(Arena, AFriendlyBattleGrowsFiercerAndEndsInTheHubUnreported)
{
    Go(SceneType::EMenu);
    Press("FriendUI");
    Press("FriendPvPBtn");
    Press("GameStartBtn");
    PlayToControl();
    Battle& battle = *BattleScene()->battle;
    EXPECT_EQ(battle.GetTeamUnits(UnitTeam::Team2p).size(), 4u);

    BasePlayUnit& hero = *battle.unitScriptList.front();
    std::vector<std::int32_t> fiercerIn;
    NextTrunSync turn;
    // Steps the battle's turn by hand and notes each turn that raises the hero's attack: 5, 6, 8
    // and 10 out of 2 to 11. The battle then goes on from turn 12.
    for (battle.currentTurn = 2; battle.currentTurn <= 11; ++battle.currentTurn) {
        const auto before = GetAttackAP(hero);
        battle.mode->RM_NextTurnBegin(battle, turn);
        if (GetAttackAP(hero) > before)
            fiercerIn.push_back(battle.currentTurn);
    }
    EXPECT_THAT(fiercerIn, testing::ElementsAre(5, 6, 8, 10));

    Pass(5);
    Press("autoBtn");
    // A friendly battle ends in the menu without a press on a result, and no end is reported to
    // the server.
    PlayUntil([] { return CurrentScene() == SceneType::EMenu; });
    Settle();
    EXPECT_EQ(TakeCountOf("PlayAreanRewardReq"), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(Arena, LockEventsHideADoorAndSkipping)
{
    Go(SceneType::EMenu);
    // The first event takes the World Arena off the doors, the second takes skipping off the ready
    // screen. The ordinary arena's door must still open.
    RunEvent(ToInt(EEVENT::EVENT_ID_8006), "19");
    RunEvent(ToInt(EEVENT::EVENT_ID_6008), "46");
    Press("ArenaBtn");
    EXPECT_THAT(ShownTexts(), testing::AllOf(Contains("Tag Arena"), testing::Not(Contains("World Arena"))));
    Press("Doors/arenaBtn");
    DismissTier();
    Press("Card4/opponentObj/matchBtn");
    EXPECT_THAT(ShownTexts(), testing::AllOf(Contains("Start"), testing::Not(Contains("Skip battle"))));
}

TEST_F(Arena, AnOpponentWhoIsNoLongerOfferedLeadsBackToAnEmptyCard)
{
    Enter();
    Press("Card4/opponentObj/matchBtn");
    Press("btnTeamSetting");
    // Copied as a string, because the entry it comes from is removed in the next step.
    const std::string name = State().userArenaMatchUser.back()->brArenaInfo->strNickname;
    State().userArenaMatchUser.pop_back();
    PressBack();
    Pass(2);
    DismissTier();
    EXPECT_THAT(ShownTexts(), testing::Not(Contains(name)));
}

TEST_F(Arena, TheTurnLimitLosesTheBattle)
{
    StartAgainstWeakest();
    PlayToControl();
    // Jumps to the turn limit instead of playing up to it; auto play then lets the battle end as a
    // defeat.
    BattleScene()->battle->currentTurn = 30;
    Press("autoBtn");
    LeaveResult();
    EXPECT_EQ(ResultAgainst(3), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(Arena, InATutorialTheDoorsSendNothing)
{
    Go(SceneType::EMenu);
    const auto step = Ref<PBTutorialArg>::Make("PopupBoxArenaSelect"_popup);
    // Marks the popup as part of a tutorial, where the doors are there to be looked at and a press
    // must send nothing.
    step->isTutorialUI = true;
    BMPopupBox::ShowPopupBox(step);
    Settle();
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("World Arena")));
    Press("Doors/arenaBtn");
    EXPECT_EQ(TakeCountOf("CheckArenaInfoReq"), 0);
}

TEST_F(Arena, AnOpponentFightsWithTheHeroesThatStandInThatParty)
{
    ArenaMatchUser opponent;
    opponent.vecUnitInfo = {BMUserInfo::GetUnitList().front()};
    // A slot holds the party, the position, the hero's UID and, where given, his skill switches.
    // Each slot uses this one hero, except the one with -7, which matches nobody.
    const std::int64_t uid = opponent.vecUnitInfo.front()->UID;
    // The commander's slot, a hero that is missing, and two of the tag arena's teams.
    for (const BRPartyInfo& slot : {BRPartyInfo{5, 0, uid}, {5, 1, -7}, {5, 2, uid, 3}, {20000, 1, uid}, {20002, 1, uid}})
        opponent.vceUnitPartyInfo.push_back(Ref<BRPartyInfo>::Make(slot));

    // Of the three slots of party 5, the commander's and the one without a hero drop out. What is
    // left is position 2 with its switches set to 3.
    const auto units = opponent.GetPartyUnitInfo(ContentsType::ArenaDefense);
    ASSERT_EQ(units.size(), 1u);
    EXPECT_EQ(ToInt(units[0].pos), 2);
    EXPECT_EQ(units[0].unitInfo->skillOnOff, 3);
    EXPECT_FALSE(opponent.GetPartyUnitInfo(ContentsType::ArenaDefense, EUnitPosition::ECommander));
    EXPECT_EQ(opponent.GetPartyUnitInfo(ContentsType::TagArenaDefense).size(), 1u);
    // The tag arena adds up its teams. The same hero stands in two of them, which makes twice the
    // power of the single team; the tolerance allows for rounding.
    EXPECT_NEAR(opponent.GetTotalPower(ContentsType::TagArenaDefense), 2 * opponent.GetTotalPower(ContentsType::ArenaDefense), 1);
}

TEST_F(Arena, AStartWhoseReplyIsLostIsNoDefeatForWhoFightsElsewhere)
{
    Enter();
    const std::int64_t tickets = Tickets();
    Press("Card4/opponentObj/matchBtn");
    servers.DelayReplies(1000);
    Press("btnStart");
    // The server has begun the battle, but the player's side never learns of it, since the reply
    // is lost with the link.
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    // Another battle begins on the server before the next sign-in, so the arena battle is no
    // longer the one to resume. Its start must then cost no ticket.
    OnServer([] { Server::BeginBattle(1); });
    RestartBoth();
    RunAlways(InterruptedBattle::Resume([](SceneType) {}));
    Settle();
    EXPECT_EQ(Tickets(), tickets);
}

} // namespace
