/*
 * Plays the phase before a world arena battle through its screens: the search for an opponent, a
 * first ban, the protection of one hero, a second ban and the line-up. BanAndPick holds the shared
 * steps, which walk to the team screen, wait for a view and choose cards by number. Its own tests
 * meet the computer, whose team lies in matchUserAIInfo. LiveBanAndPick adds a rival who sends
 * requests of his own to the match server, so Meet has to open the common room before he can act.
 * The outcome is read from MatchState(), from the texts and popups shown, and from the requests
 * sent.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/records/all.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/total_power.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/world_arena.h"
#include "net/protocol/game/world_arena.h"
#include "net/session/br_net_match_server.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/world_arena.h"
#include "sample/server/match/arena_rooms.h"
#include "screens/world_arena/world_arena_match_team_select_ui_base.h"
#include "support/mode_test.h"
#include "support/rival.h"
#include "support/sample_heroes.h"
#include "widgets/team/team_select_info_dependency.h"

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Not;

namespace {

using enum SceneType;

// Open while an opponent is being sought; several tests take its closing as the end of the search.
const auto Waiting = "PopupboxWorldArenaMatchWaiting"_popup;

// Keeps the order of the slots, so comparing two results compares the positions as well as the
// heroes. Each slot is dereferenced and must not be null.
HeroUIDs UIDsOf(const PartySlots& slots)
{
    HeroUIDs uids;
    for (const auto& slot : slots)
        uids.push_back(slot->UnitUID);
    return uids;
}

// Choices are made by taps and drags, so that what a test finds in MatchState() has passed through
// the screen's own handlers.
class BanAndPick : public ModeTest {
protected:
    using ModeTest::ModeTest;

    // The door is the button pressed last and decides between ranked and practice matches. The way
    // starts at the menu, so a test can call this again after a refusal to enter by the other
    // door.
    void OpenTeam(std::string_view door = "RankingMatchBtn")
    {
        Go(EMenu);
        Press("ArenaBtn");
        Press("worldArenaBtn");
        Press(door);
    }

    static bool IsShown(std::string_view view)
    {
        const auto scene = Scene::Root().GetBelow<TeamSelectInfoDependency>();
        // The checks go from the scene to the view to its visibility, so the answer is false, and
        // nothing null is touched, while the scene is still loading. PlayTo depends on this, as it
        // polls from before the scene exists.
        return scene && scene->Object()->FindBelow(view) && scene->Object()->FindBelow(view)->IsShown();
    }

    void PlayTo(std::string_view view)
    {
        PlayUntil([view] { return IsShown(view); });
        Settle();
    }

    // The cards count from 1.
    void Choose(int card)
    {
        // Hidden views are left out, so the first one found belongs to the current step. With none
        // shown, at() throws and the test fails here.
        const auto view = Scene::Root().GetAllBelow<WorldArenaMatchUnitProfileUI>(SceneObject::Search::ShownOnly).at(0);
        EXPECT_TRUE(SimulatedInput::Tap(view->matchUserProfiles.at(card - 1)->Object()));
        Settle();
        // The result of this tap is not checked, unlike that of the card, so that a test can also
        // choose a card that the step must turn down, such as a banned hero.
        SimulatedInput::Tap(view->Object()->FindBelow("ConfirmBtn"));
        Settle();
    }

    void Drag(Link<SceneObject> from, std::string_view to)
    {
        SimulatedInput::Drag(SimulatedInput::CenterOf(from), SimulatedInput::CenterOf(Scene::Root().FindBelow(to)));
        Settle();
    }

    // The text is compared before going back, because going back closes the message and starts the
    // way to the lobby.
    void ExpectMessageLeadsToLobby(std::int32_t textID)
    {
        PlayToPopup("PopupboxConfirm"_popup);
        EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(textID)));
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), EWorldArenaEntrance);
    }

    // Static, so that lambdas without a capture can read the balance too, as the one that pays all
    // tickets away on the server does.
    static std::int64_t Tickets() { return BMUserInfo::GetResourceValue(ResourceType::WorldArenaTicket); }
};

TEST_F(BanAndPick, AloneThePlayerMeetsTheComputerAndPaysAtTheBattlesStart)
{
    OpenTeam();
    const std::int64_t tickets = Tickets();
    Press("StartPvPBtn");
    PlayTo("FirstBan");
    // A reference: sorting and replacing the last hero change the match state itself. cardOf later
    // takes its card numbers from this same list.
    Heroes& team = MatchState().userUnitInfo;
    // byPower has to rank the heroes as the computer does, since its bans are foretold from it.
    const auto power = [](const auto& hero) { return BMUnit::GetTotalPower(hero, {.roleStats = RoleStatMap()}); };
    SortByDescending(team, power);
    // The weakest is strong by what he wears.
    const auto strong = team.back() = team.back().Clone();
    // He was cloned first, so the weapon does not reach the record that other lists may share. It
    // lifts him from last to first: the ranking becomes strong, card 1, card 2 and so on. The
    // computer is expected to ban the second, which is card 1; a ranking that left out what heroes
    // wear would ban card 2 instead.
    strong->vecArtifactInfo = {SampleHeroes::Artifact(30151, 0, {{EUnitItemAbilityType::AP, 1e6f}})};
    SampleHeroes::Wear(*strong, EItemType::ArtifactWeapon, 30151);
    Heroes byPower = team;
    SortByDescending(byPower, power);
    ASSERT_EQ(byPower.front(), strong);
    // A copy, so the indices below keep meaning the same heroes whatever the match does to its own
    // list.
    const Heroes theirs = MatchState().matchUserAIInfo->vecUnitInfo;

    Choose(2);
    EXPECT_THAT(MatchState().userBanList, ElementsAre(byPower[1]->UID));
    // Turns a position into a number for Choose, which counts from 1. A hero missing from the list
    // would give one more than its size, and at() would throw in Choose.
    const auto cardOf = [](const auto& hero) {
        return int(std::ranges::find(MatchState().userUnitInfo, hero) - MatchState().userUnitInfo.begin()) + 1;
    };
    Choose(cardOf(byPower[1])); // banned
    EXPECT_TRUE(IsShown("Protection"));
    Choose(cardOf(byPower[0]));
    EXPECT_THAT(Inspector::Look(), IsEmpty());

    PlayTo("LineUp"); // the countdown bans the first who is free
    // Their second hero was banned by Choose(2). The first one is therefore free unless the
    // computer has protected him, in which case the third is next: with heroes A, B, C and B
    // banned, the countdown takes A, or C if A is protected.
    const auto firstFree = MatchState().matchUserNotBanList.at(0) == theirs[0]->UID ? theirs[2] : theirs[0];
    EXPECT_THAT(MatchState().matchUserBanList, ElementsAre(theirs[1]->UID, firstFree->UID));
    // The strongest is protected and the second already banned, so the third is the strongest
    // still left to ban.
    EXPECT_THAT(MatchState().userBanList, ElementsAre(byPower[1]->UID, byPower[2]->UID));
    EXPECT_THAT(Inspector::Look(), IsEmpty());

    // Followed by hand to compare with what is sent. The order is Front1, Front2, Back1, Back2,
    // Back3. From A B C D E, the tap and the pull onto a banned hero change nothing, the pull from
    // Front1 to Back3 gives E B C D A, and that from Back3 to Back1 gives E B A D C.
    HeroUIDs lineUp = UIDsOf(Scene::Root().GetBelow<WorldArenaMatchPartyPositionSwapUI>()->GetPartyInfo());
    Press("Front2"); // nobody leaves the line-up, by a tap or by a pull
    Drag(Scene::Root().FindBelow("Back1"), "Banned2");
    Drag(Scene::Root().FindBelow("Front1"), "Back3");
    std::swap(lineUp.front(), lineUp.back());
    Drag(Scene::Root().FindBelow("Back3"), "Back1");
    std::swap(lineUp[2], lineUp[4]);
    EXPECT_EQ(Tickets(), tickets);
    Press("ConfirmBtn");

    EXPECT_EQ(UIDsOf(MatchState().userPartyInfo), lineUp);
    EXPECT_THAT(UIDsOf(MatchState().matchUserAIInfo->vceUnitPartyInfo),
                testing::AllOf(testing::SizeIs(5), Not(Contains(theirs[1]->UID))));
    EXPECT_EQ(Tickets(), tickets - 1);
    ExpectStoreMatchesAccount();
}

TEST_F(BanAndPick, TheSearchNeedsSevenHeroesAndCanBeCalledOff)
{
    OpenTeam("PracticeMatchBtn");
    const auto screen = Scene::Root().GetBelow<TeamSelectInfoDependency>();
    // Pressing a filled slot takes its hero out. Five of seven remain, and the search must be
    // stopped before a request goes out.
    Press("Slot1");
    Press("Slot2");
    Press("StartPvPBtn");
    EXPECT_EQ(TakeCountOf("StartMatchWorldArenaReq"), 0);
    PressBack();

    // A dropped hero takes the place that he is dropped on.
    const auto benched = [&] {
        // Looks the card up anew at each call, because the first hero without a place is another
        // one once somebody has been moved into the team.
        return *std::ranges::find(screen->miniProfileScrollView->item, false, [](const auto& card) { return card->GetParty(); });
    };
    const std::int64_t newcomer = benched()->info->UID;
    const Vec2 listed = SimulatedInput::CenterOf(benched()->Object());
    const Vec2 slot = SimulatedInput::CenterOf(Scene::Root().FindBelow("Slot2"));
    SimulatedInput::Down(listed);
    // The pointer makes a short move before it goes to the slot, so the pull is under way when it
    // gets there.
    SimulatedInput::Move(listed + Vec2{0, 40});
    SimulatedInput::Move(slot);
    SimulatedInput::Up(slot);
    Settle();
    // Slot1 is empty as well, so a hero who merely filled the first gap would not be found at
    // index 1.
    EXPECT_EQ(UIDsOf(screen->Slots())[1], newcomer);
    // Fills the last gap. With seven heroes again, the searches below get as far as the server.
    screen->OnChangeUnit(benched()->info->UID);

    RefuseNext("StartMatchWorldArenaReq");
    Press("StartPvPBtn");
    PressBack();
    EXPECT_FALSE(IsOpen(Waiting));
    Press("StartPvPBtn");
    Press("MatchCancelBtn");
    // Time runs on after the cancelling, so that a search still alive would have the chance to
    // show itself.
    Pass(12);
    Settle();
    EXPECT_FALSE(IsOpen(Waiting));
    EXPECT_EQ(BMScene::CurrentScene(), EWorldArenaTeamSetting);
    ExpectStoreMatchesAccount();
}

TEST_F(BanAndPick, AnEmptyTeamIsToldWhatItLacks)
{
    OpenTeam();
    for (int slot = 1; slot <= 7; ++slot)
        Press(fmt::format("Slot{}", slot));
    Press("StartPvPBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
}

TEST_F(BanAndPick, WithoutATicketOnlyPracticeIsOpen)
{
    // The balance is read inside the lambda, so all that is held at that moment is paid and none
    // remains.
    Arrange([] { Server::Pay(ResourceType::WorldArenaTicket, -1, Tickets()); });
    OpenTeam();
    Press("StartPvPBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_EQ(TakeCountOf("StartMatchWorldArenaReq"), 0);

    OpenTeam("PracticeMatchBtn");
    Press("StartPvPBtn");
    PlayTo("FirstBan");
}

TEST_F(BanAndPick, ALostConnectionEndsTheSearch)
{
    OpenTeam();
    Press("StartPvPBtn");
    // The servers go out of reach before the links are cut; in the other order a new link could be
    // made in between.
    servers.SetReachable(false);
    servers.CutLinks();
    PlayUntil([] { return !IsOpen(Waiting); });
    Pass(0.5);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(23596)));
}

TEST_F(BanAndPick, AnOpponentWithAnUnknownHeroIsRefused)
{
    OpenTeam();
    // Has to be subscribed before the search starts, as the notice brings the computer's team.
    // Changing the fourth hero's ID leaves the rest of the team sound, so one unknown hero must be
    // enough for the refusal.
    GameServer::OnStartAIMatchWorldArenaNot().Subscribe(Scene::Root().GetBelow<TeamSelectInfoDependency>().Get(),
                                                        [] { MatchState().matchUserAIInfo->vecUnitInfo.at(3)->ID = 987654; });
    Press("StartPvPBtn");
    ExpectMessageLeadsToLobby("worldArena.unknownTeam"_text);
}

TEST_F(BanAndPick, RankedMatchesKeepTheirHoursAndPracticeWaitsForThePlacement)
{
    SignIn(PlayerKind::New);
    Go(EWorldArenaEntrance);
    EXPECT_FALSE(SimulatedInput::TapNamed("PracticeMatchBtn"));
    // The comment's time holds for a clock that starts at midnight: 990 minutes are sixteen and a
    // half hours.
    Advance(TimeSpan::FromMinutes(16 * 60 + 30)); // half past four
    Press("RankingMatchBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_EQ(BMScene::CurrentScene(), EWorldArenaEntrance);
}

TEST_F(BanAndPick, ASeasonThatHasEndedSetsThePointsBack)
{
    const std::int32_t points = MatchState().userArenaInfo->iMatchPoint;
    Advance(TimeSpan::FromMinutes(7 * 24 * 60));
    GameServer::JoinWorldArenaReq();
    Settle();
    // The points fall, but the player must still have a rank in the new season.
    EXPECT_LT(MatchState().userArenaInfo->iMatchPoint, points);
    EXPECT_GT(MatchState().userArenaInfo->iRank, 0);
    ExpectStoreMatchesAccount();
}

TEST_F(BanAndPick, ARefusedLoadLeadsBackInsteadOfIntoTheIntro)
{
    OpenTeam();
    // Set before the search, because the load request goes out by itself once a match is found.
    RefuseNext("WorldArenaLoadCompleteReq", Server::MatchIsOver);
    Press("StartPvPBtn");
    ExpectMessageLeadsToLobby("worldArena.matchIsOver"_text);
}

TEST_F(BanAndPick, AFailedWayBackIsToldAndCanBeTriedAgain)
{
    OpenTeam();
    RefuseNext("WorldArenaLoadCompleteReq", Server::MatchIsOver);
    Press("StartPvPBtn");
    PlayToPopup("PopupboxConfirm"_popup);
    Go(ETutorialPlay); // has no pack of its own
    // The failure is provoked, so its one error is taken here. The message that follows has a text
    // of its own, and closing it must still lead to the lobby.
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    ExpectMessageLeadsToLobby(22052);
}

// First() limits the provoked failure to a single one. The battle started after the message is
// closed therefore meets no obstacle.
TEST_F(BanAndPick, ABattleThatCouldNotBeOpenedIsTriedAgain)
{
    OpenTeam();
    // A change that fails comes before the battle's.
    GameServer::OnGameStartWorldArenaAck().First().Subscribe(&Owner::Program(), [] { BMScene::LoadScene(ETutorialPlay); });
    Press("StartPvPBtn");
    PlayTo("LineUp");
    Press("ConfirmBtn");
    PlayToPopup("PopupboxConfirm"_popup);
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() == EWorldAIArenaPlay; });
}

// The rival's requests are gathered and sent by Flush, which returns the server's answer: 0 for
// accepted, anything else for refused.
class LiveBanAndPick : public BanAndPick {
protected:
    void Meet()
    {
        OpenTeam();
        // The rival searches first, so he is already waiting when the player presses the button.
        // This also makes him the host of the room.
        ASSERT_EQ(rival.SearchRankedMatch(), 0);
        Press("StartPvPBtn");
        room = MatchState().roomIndex;
    }

    void MeetAndJoin()
    {
        Meet();
        // Both must have joined before the bans begin. The player joins by himself after loading,
        // which PlayTo waits for.
        rival.match.JoinRoomReq(room, rival.accountID, MatchState().userArenaInfo, {}, {});
        ASSERT_EQ(rival.Flush(), 0);
        PlayTo("FirstBan");
    }

    // Both count from 1 as Choose does, so Mine(2) is the hero whom Choose(2) protects and His(2)
    // the one whom it bans.
    static std::int64_t Mine(int card) { return MatchState().userUnitInfo.at(card - 1)->UID; }
    static std::int64_t His(int card) { return MatchState().matchUserUnitInfo.at(card - 1)->UID; }

    std::int32_t RivalLinesUp(std::array<int, 5> cards)
    {
        PartySlots party;
        // The size of the party before the push is the index of the next position, so the cards
        // take the positions in the order given: {5, 4, 3, 2, 1} puts his fifth hero on the first
        // one.
        for (const int card : cards)
            party.push_back(PartyEditor::CreatePartyInfo(PartyType::WorldArena, PositionsOf(19)[party.size()], His(card)));
        rival.match.CompletePartyInfoReq(room, party);
        return rival.Flush();
    }

    Rival rival{servers};
    // Stays -1 until Meet has read it from the match state.
    std::int64_t room = -1;
};

TEST_F(LiveBanAndPick, AStepEndsWithTheSecondChoiceAndUnsoundOnesAreRefused)
{
    MeetAndJoin();
    EXPECT_EQ(MatchState().hostAccountID, rival.accountID);
    rival.match.SelectBanTargetUnit01Req(room, His(1));
    EXPECT_NE(rival.Flush(), 0) << "his own hero";
    rival.match.SelectBanTargetUnit01Req(room, Mine(1));
    EXPECT_EQ(rival.Flush(), 0);
    // His ban is in, but the player's is not, so the step is still the first ban and a protection
    // comes too early.
    rival.match.SelectNotBanUnitReq(room, His(3));
    EXPECT_NE(rival.Flush(), 0) << "too early";
    Settle();
    EXPECT_TRUE(IsShown("FirstBan"));

    // Bans his seventh hero and, the rival's ban being there already, ends the step. The next
    // choice protects the player's own second hero.
    Choose(7);
    Choose(2);
    EXPECT_TRUE(IsShown("Protection") && IsShown("Waiting"));
    EXPECT_THAT(Inspector::Look(), IsEmpty());
    rival.match.SelectNotBanUnitReq(room, His(3));
    EXPECT_EQ(rival.Flush(), 0);
    PlayTo("SecondBan");
    EXPECT_FALSE(IsShown("Waiting"));

    rival.match.SelectBanTargetUnit02Req(room, Mine(2));
    EXPECT_NE(rival.Flush(), 0) << "protected";
    rival.match.SelectBanTargetUnit02Req(room, Mine(4));
    EXPECT_EQ(rival.Flush(), 0);
    // The second ban falls on his sixth hero. With the seventh banned before, his first five are
    // what he may line up, each once.
    Choose(6);
    EXPECT_NE(RivalLinesUp({1, 2, 3, 4, 6}), 0) << "banned";
    EXPECT_NE(RivalLinesUp({1, 2, 3, 4, 4}), 0) << "twice";
    EXPECT_EQ(RivalLinesUp({5, 4, 3, 2, 1}), 0);

    // Empties the record of requests, so the count below is that of the confirmation alone.
    TakeRequests();
    Press("ConfirmBtn");
    EXPECT_EQ(TakeCountOf("GameStartWorldArenaReq"), 1);
    EXPECT_EQ(TakeRefusal(), 0);
    // Of the player's seven, the rival banned the first and the fourth. The five left stand in the
    // order of their cards.
    EXPECT_THAT(UIDsOf(MatchState().userPartyInfo), ElementsAre(Mine(2), Mine(3), Mine(5), Mine(6), Mine(7)));
    EXPECT_THAT(UIDsOf(MatchState().matchUser->vceUnitPartyInfo), ElementsAre(His(5), His(4), His(3), His(2), His(1)));
}

TEST_F(LiveBanAndPick, ABanThatComesWhileTheSceneLoadsCounts)
{
    Meet();
    rival.match.JoinRoomReq(room, rival.accountID, MatchState().userArenaInfo, {}, {});
    // The ban goes out together with the join, before the player's scene is shown. If it were
    // lost, the player's choice would be the first of two and the step would not end.
    rival.match.SelectBanTargetUnit01Req(room, BMUserInfo::GetPartyInfo(PartyType::WorldArena).at(0)->UnitUID);
    ASSERT_EQ(rival.Flush(), 0);
    PlayTo("FirstBan");
    Choose(2);
    EXPECT_TRUE(IsShown("Protection"));
}

TEST_F(LiveBanAndPick, AnOpponentWhoNeverJoinsEndsTheSearch)
{
    Meet();
    PlayUntil([] { return !IsOpen(Waiting); });
    Settle();
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(24020)));
    EXPECT_FALSE(BRNetMatchServer::Instance().IsRealConnectServer());
}

TEST_F(LiveBanAndPick, AnOpponentWhoDropsOrStaysSilentLoses)
{
    for (const bool drops : {true, false}) {
        // The first round leaves him away, so he must be brought back before the two can meet
        // again.
        rival.atMatch->isAway = false;
        MeetAndJoin();
        // Read anew in each round, since the win of the first round has already raised the points.
        const std::int32_t points = MatchState().userArenaInfo->iMatchPoint;
        // In the second round he stays linked but sends nothing. Both cases must end with the same
        // message and a win for the player.
        rival.atMatch->isAway = drops;
        TakeRequests();
        ExpectMessageLeadsToLobby(25947);
        EXPECT_EQ(TakeCountOf("EndWorldArenaReq"), 1);
        EXPECT_GT(MatchState().userArenaInfo->iMatchPoint, points);
    }
    ExpectStoreMatchesAccount();
}

TEST_F(LiveBanAndPick, APlayerWhoWasAwayIsLedBackToTheLobby)
{
    MeetAndJoin();
    servers.SetReachable(false);
    servers.CutLinks();
    // The servers are within reach again after five seconds, yet the match is not taken up where
    // it was left.
    Pass(5);
    servers.SetReachable(true);
    PlayToPopup("PopupboxConfirm"_popup);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldArenaEntrance);
}

} // namespace
