/*
 * Plays the team screens: heroes are tapped, dragged and replaced, the start is pressed, and the
 * party is read back from the screen and compared with the sample server's account. Open loads a
 * screen anew and keeps it in the fixture, and the helpers that read slots, cards or the list work
 * on that screen, so it has to come first. Several tests start a stage that lends a hero or limits
 * a place and then open another one, to see whether the player's own party comes back.
 */
#include "account/auth.h"
#include "data/player/battles/dungeons.h"
#include "data/player/local_settings.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/battles/tutorial_team.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dungeons.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/parties.h"
#include "support/game_test.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/team_launch_scene.h"
#include "widgets/team/team_select_unit_profile.h"

using testing::Contains, testing::ElementsAre, testing::Gt, testing::IsEmpty, testing::Lt, testing::Not, testing::StartsWith;

namespace {

using Uids = std::vector<std::int64_t>;

constexpr std::int32_t FixedHeroStage = 4; // supplies the hero of the first front position
constexpr std::int32_t FixedHero = 6;
constexpr std::int32_t GroupStage = 9; // takes only one group at the first back position
constexpr std::int32_t HardStage = 5001;

class TeamScreenTest : public GameTest {
protected:
    using GameTest::GameTest;

    void Open(std::int32_t dungeonID = 1, SceneType teamScreen = SceneType::EDungeonTeamSetting)
    {
        const ContentsType mode = BMContents::GetDungeonData(dungeonID)->ModeType();
        // With refresh the screen is loaded again even if it is the current one, as tests open it
        // several times in a row. The member is then set to the new screen, so links to cards
        // should be fetched after Open.
        BMScene::LoadScene(Ref<SAStage>::Make(teamScreen, mode, dungeonID), {.stack = false, .refresh = true});
        Settle();
        screen = Scene::Root().GetBelow<TeamLaunchScene>();
        TakeRequests();
    }

    // Front 1 and 2, back 1 and 2.
    Uids Party() const
    {
        Uids uids;
        for (const auto& slot : screen->Slots())
            uids.push_back(slot->UnitUID);
        return uids;
    }

    Link<SceneObject> Card(std::string_view name) const { return screen->Object()->FindBelow(name); }
    Vec2 At(std::string_view name) const { return SimulatedInput::CenterOf(Card(name)); }

    Link<UnitProfile> Listed(std::int64_t uid) const
    {
        return *std::ranges::find(screen->miniProfileScrollView->item, uid, [](const auto& card) { return card->info->UID; });
    }

    // The first of the list that is not in the party.
    std::int64_t Benched() const
    {
        return (*std::ranges::find(screen->miniProfileScrollView->item, false, [](const auto& card) { return card->GetParty(); }))
            ->info->UID;
    }

    void TapListed(std::int64_t uid)
    {
        EXPECT_TRUE(SimulatedInput::Tap(Listed(uid)->Object()));
        Settle();
    }

    void Drag(Vec2 from, Vec2 to)
    {
        SimulatedInput::Drag(from, to);
        Settle();
    }

    // Closes it.
    bool TakeMessage()
    {
        // True for exactly one popup. None or two give false, and all of them are closed either
        // way, so the next step starts without popups.
        const bool isShown = BMPopupBox::GetCountActivePopupbox() == 1;
        BMPopupBox::CloseAllPopupBox();
        Settle();
        return isShown;
    }

    // Taking the requests empties the list, so a second call counts just the starts since the
    // first, and other requests are lost to later checks.
    std::int64_t Starts() { return std::ranges::count(TakeRequests(), "DungeonStartReq"); }

    Link<TeamLaunchScene> screen;
};

class NewPlayersTeam : public TeamScreenTest {
protected:
    NewPlayersTeam() : TeamScreenTest(PlayerKind::New) {}

    void ReachFixedHeroStageWithACopyOfHim()
    {
        Arrange([] {
            Server::Grant({ResourceType::Unit, FixedHero, -1, 1, 0, 0});
            Server::Grant(ResourceType::CharEXP, -1, 5000);
            for (std::int32_t stage = 1; stage < FixedHeroStage; ++stage)
                Server::CountUpTo(CollectionType::DungeonClearCount, stage, 1);
        });
    }
};

} // namespace

TEST_F(TeamScreenTest, AnEditedPartyIsSentOnceWithItsSwitchesAndKept)
{
    Open();
    const Uids old = Party();
    const std::int64_t newcomer = Benched();

    TapListed(newcomer);
    EXPECT_TRUE(TakeMessage()) << "the party is full";
    Press("Back2");
    Press("Front1");
    TapListed(newcomer);
    EXPECT_THAT(Party(), ElementsAre(newcomer, old[1], old[2], -1));
    EXPECT_TRUE(Listed(newcomer)->GetParty());
    EXPECT_FALSE(Listed(old[0])->GetParty());

    // The same switch is tapped twice, first cancelled and then saved. If the cancelled tap stuck,
    // the saved one would undo it, and the single Chain2 bit that is checked after the restart
    // would be missing.
    for (const auto* ending : {"BtnCancel", "BtnSaveSkillSet"}) {
        Press("SkillOnOff");
        ASSERT_TRUE(SimulatedInput::Tap(Scene::Root().FindBelow("Bars")->FindBelow("Chain2")));
        Press(ending);
    }
    Drag(At("Front1"), At("Back2"));
    EXPECT_THAT(Party(), ElementsAre(-1, old[1], old[2], newcomer));

    RefuseNext("DungeonStartReq");
    Press("GameStartBtn");
    EXPECT_TRUE(TakeMessage());
    EXPECT_EQ(Starts(), 1);

    // The presses are 1.1 seconds apart and the reply takes 3, so the second press, the back
    // button and Escape all come while the first start is under way. None of them may send another
    // start or leave the screen.
    servers.DelayReplies(3);
    for (int press = 0; press < 2; ++press) {
        Pass(1.1);
        SimulatedInput::TapNamed("GameStartBtn");
    }
    SimulatedInput::Tap(screen->BackSceneBtn->Object());
    SimulatedInput::PressKey(Key::Escape);
    Pass(1);
    Settle();
    EXPECT_EQ(Starts(), 1);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonPlay);
    EXPECT_EQ(BMAuth::State().lastNextDungeonID, 2);
    ExpectStoreMatchesAccount();

    RestartBoth();
    Open();
    EXPECT_THAT(Party(), ElementsAre(-1, old[1], old[2], newcomer));
    EXPECT_EQ(screen->Slots().back()->SkillOnOff, 1 << ToInt(SkillSlot::Chain2));
}

TEST_F(TeamScreenTest, WhatWasSentStaysOnTheScreenUntilTheAnswer)
{
    struct Case {
        SceneType scene;
        const char *button, *request;
    };
    using enum SceneType;
    for (const auto& [scene, button, request] :
         {Case{EDungeonTeamSetting, "GameStartBtn", "DungeonStartReq"},
          {EPvPDefenseTemSetting, "FixTeamBtn", "ChangeArenaDefensePartyReq"},
          {ETagArenaAttackTeamSetting, "StartPvPBtn", "JoinTagArenaReq"},
          {ETagArenaDefenseTeamSetting, "StartPvPBtn", "ChangeTagArenaDefensePartyReq"},
          {EGuildWarsDefenseTeamSetting, "ConfirmBtn", "GuildWarsDefensePartyChangeReq"}}) {
        BMUserInfo::SetContents(ContentsType::Dungeon, 1);
        Go(scene);
        servers.DelayReplies(2);
        RefuseNext(request);
        EXPECT_TRUE(SimulatedInput::TapNamed(button)) << button;
        // The refusal arrives after 2 seconds. At 1 second the slots and the skill switch must not
        // take a tap; at 2.5 the message is there and the slots work again.
        Pass(1);
        for (const char* control : {"Front1", "SkillOnOff"})
            EXPECT_FALSE(SimulatedInput::TapNamed(control)) << request;
        Pass(1.5);
        EXPECT_TRUE(TakeMessage()) << request;
        servers.DelayReplies(0);
        Press("Front1");
    }
}

TEST_F(TeamScreenTest, DragsSwapRemoveAndReplace)
{
    Open();
    const Uids old = Party();

    // A pull of 134 keeps the hero, while the later one at Back2, from 100 on one side of the
    // centre to 37 on the other, is 137 long and removes him. So the length of the pull counts,
    // not the distance from the card's centre.
    Drag(At("Front1"), At("Front1") - Vec2{0, 134});
    EXPECT_EQ(Party(), old);
    Drag(At("Front1") + Vec2{0, 100}, At("Back1") - Vec2{0, 100});
    EXPECT_THAT(Party(), ElementsAre(old[2], old[1], old[0], old[3])) << "a low drop swaps, and removes nobody";

    const std::int64_t newcomer = Benched();
    // A hero who stands in the party already is dragged from the list to another place; nothing
    // may change by it.
    Drag(SimulatedInput::CenterOf(Listed(old[0])->Object()), At("Back2") + Vec2{-60, 120});
    const Vec2 listed = SimulatedInput::CenterOf(Listed(newcomer)->Object());
    // The right button must not lift a card, which the check at the head of the second round
    // shows; the left one then puts the newcomer at Front2.
    for (const std::int32_t pointer : {WindowEvent::RightButton, WindowEvent::LeftButton}) {
        EXPECT_EQ(Party()[1], old[1]) << "only a card that has been lifted is put down";
        SimulatedInput::Down(listed, pointer);
        SimulatedInput::Move(listed + Vec2{0, 20}, pointer);
        SimulatedInput::Up(At("Front2"), pointer);
        Settle();
    }
    EXPECT_THAT(Party(), ElementsAre(old[2], newcomer, old[0], old[3]));
    EXPECT_TRUE(Card("Front2")->Find("Select")->IsShown()) << "the farewell of the last hero hides the new one";

    Drag(At("Back2") + Vec2{0, 100}, At("Back2") - Vec2{0, 37});
    EXPECT_THAT(Party(), ElementsAre(old[2], newcomer, old[0], -1));
    const int place = Card("Back2")->SiblingIndex();
    Drag(At("Back2"), At("Front1"));
    EXPECT_THAT(Party(), ElementsAre(old[2], newcomer, old[0], -1));
    EXPECT_EQ(Card("Back2")->SiblingIndex(), place);
    EXPECT_THAT(Inspector::Look(), IsEmpty());
}

TEST_F(TeamScreenTest, AFlatPullLiftsAHeroOnlyWhereTheListCanNotScroll)
{
    for (const auto kind : {PlayerKind::Veteran, PlayerKind::New}) {
        SignIn(kind);
        Arrange([] { Server::Grant({ResourceType::Unit, FixedHero, -1, 1, 0, 0}); });
        Open();
        const std::int64_t newcomer = Benched();
        const Vec2 listed = SimulatedInput::CenterOf(Listed(newcomer)->Object());
        SimulatedInput::Down(listed);
        // The pull goes sideways by 20 before the drop. The veteran's list scrolls with it, so the
        // newcomer stays out of the party; the new player's list has nothing to scroll, and the
        // newcomer lands at Front1.
        SimulatedInput::Move(listed + Vec2{20, 0});
        SimulatedInput::Up(At("Front1"));
        Settle();
        EXPECT_EQ(Party()[0] == newcomer, kind == PlayerKind::New);
    }
}

TEST_F(TeamScreenTest, NothingIsSentWithoutTicketsOrHeroesOrWithAHeroTwice)
{
    Open();
    const Uids old = Party();
    screen->Slots()[1]->UnitUID = old[0];
    Press("GameStartBtn");
    EXPECT_TRUE(TakeMessage());
    screen->Slots()[1]->UnitUID = old[1];

    for (const auto* card : {"Front1", "Front2", "Back1", "Back2"})
        Press(card);
    Press("GameStartBtn");
    EXPECT_TRUE(TakeMessage());
    // Covers both presses above, the one with the double hero and the one with the empty party.
    EXPECT_EQ(Starts(), 0);

    Arrange([] { Server::Holding(ResourceType::TotalDungeonTicket)->Value1 = 0; });
    Open();
    Press("GameStartBtn");
    EXPECT_EQ(Starts(), 0);
    EXPECT_TRUE(IsOpen("PopupboxYesNo"_popup)) << "the offer of tickets";
}

TEST_F(NewPlayersTeam, ANewStageIsFreeButWaitsForItsOpening)
{
    Arrange([] {
        // The stage opens in 65 seconds, shown as one minute and some seconds, and the test waits
        // 66. The ticket balance stays at zero, so a start that goes through shows that a new
        // stage costs none.
        Server::Holding(ResourceType::TotalDungeonTicket)->Value1 = 0;
        BMUserInfo::AddDungeonOpenEnable(Ref<BRDungeonOpenEnable>::Of({0, 1, Server::Now().AddSeconds(65), Server::Now()}));
    });
    Open();
    EXPECT_FALSE(screen->autoOff->IsShown() || screen->skillOnOff->IsShown() || Card("DungeonDescUI")->IsShown());
    EXPECT_FALSE(screen->GameStartBtn->IsUsable());
    EXPECT_THAT(ShownTexts(), Contains(StartsWith("1m ")));
    EXPECT_THAT(Inspector::Look(), IsEmpty());

    Pass(66);
    Press("GameStartBtn");
    EXPECT_EQ(Starts(), 1);
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(NewPlayersTeam, TheDungeonsOwnHeroYieldsOnlyToAStrongerCopy)
{
    ReachFixedHeroStageWithACopyOfHim();
    Open();
    const Uids own = Party();
    Open(FixedHeroStage);
    const Uids old = Party();
    const auto copy = BMUserInfo::GetUnitInfoFromID(FixedHero);
    EXPECT_EQ(old[0], BaseHeroUID);
    EXPECT_EQ(Card("Front1")->Get<TeamSelectUnitProfile>()->unitInfo->ID, FixedHero);
    EXPECT_THAT(Inspector::Look(), IsEmpty());

    // Three ways that must fail while the copy is the weaker one: placing it by a tap, dragging
    // another hero to the lent hero's place, and putting the copy at another place beside him.
    TapListed(copy->UID);
    EXPECT_TRUE(TakeMessage());
    Drag(At("Back1"), At("Front1"));
    EXPECT_TRUE(TakeMessage());
    screen->ReplaceUnit(old[3], copy->UID);
    Settle();
    EXPECT_TRUE(TakeMessage());
    EXPECT_EQ(Party(), old);

    // At level 60 the copy is stronger and takes the place, and removing it brings the lent hero
    // back instead of leaving a gap. The old level is put back before the start is sent.
    const std::int32_t level = std::exchange(copy->Level, 60);
    TapListed(copy->UID);
    EXPECT_EQ(Party()[0], copy->UID);
    Press("Front1");
    EXPECT_EQ(Party(), old);
    copy->Level = level;

    Press("Back2");
    Press("GameStartBtn");
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(BMUserInfo::GetDungeonPartyInfo().front()->UnitUID, NoHeroUID);
    Go(SceneType::EDungeonList);
    Pass(1);
    EXPECT_TRUE(Named("Unit1")) << "the map shows the player's own party";

    Open(HardStage, SceneType::EHardDungeonTeamSetting);
    TapListed(own[1]);
    Press("GameStartBtn");
    TakeRefusal();
    Open();
    EXPECT_THAT(Party(), ElementsAre(own[0], own[1], own[2], NoHeroUID)) << "only the lent hero's place is taken again";
}

TEST_F(NewPlayersTeam, AHeroWhomAStageLendsElsewhereComesBackToHisOwnPlace)
{
    ReachFixedHeroStageWithACopyOfHim();
    Open();
    Press("Back1");
    TapListed(BMUserInfo::GetUnitInfoFromID(FixedHero)->UID);
    const Uids own = Party();
    // The loop's stage is the one that is started, and the other one is opened after it: start 1,
    // open 4, start 4, open 1. Back on stage 1 the player's copy must stand at Back1 again.
    for (const std::int32_t stage : {1, FixedHeroStage}) {
        Press("GameStartBtn");
        EXPECT_EQ(TakeRefusal(), 0) << stage;
        Go(SceneType::EDungeonList);
        Open(stage == 1 ? FixedHeroStage : 1);
    }
    EXPECT_EQ(Party(), own);
}

TEST_F(TeamScreenTest, WhoTakesADisplacedHerosPlaceStaysInIt)
{
    Open();
    const Uids own = Party();
    Open(FixedHeroStage);
    Press("GameStartBtn");
    Go(SceneType::EDungeonList);

    std::int64_t newcomer = 0;
    // The refused round comes first. Its newcomer must be gone when the stage is opened again,
    // with own[0] in front; the accepted round then gives the place to the newcomer for good.
    for (const bool isRefused : {true, false}) {
        Open(GroupStage);
        EXPECT_EQ(Party()[0], own[0]) << "nothing closes that place here, and a refused start settles nothing";
        newcomer = Benched();
        Press("Front1");
        TapListed(newcomer);
        EXPECT_EQ(Party()[0], newcomer);
        if (isRefused)
            RefuseNext("DungeonStartReq");
        Press("GameStartBtn");
        EXPECT_EQ(TakeRefusal() != 0, isRefused);
        Go(SceneType::EDungeonList);
    }

    Open(GroupStage + 1);
    EXPECT_THAT(Party(), ElementsAre(newcomer, own[1], own[2], own[3]));
}

TEST_F(TeamScreenTest, WhoHelpsOutAtALimitedPlaceComesBackToHisOwn)
{
    Open();
    const Uids own = Party();
    Open(GroupStage);
    Drag(At("Front1"), At("Back1"));
    Press("Front1");
    TapListed(Benched());
    ASSERT_THAT(Party(), Not(Contains(own[2]))) << "he may not stay there";
    Press("GameStartBtn");
    EXPECT_EQ(TakeRefusal(), 0);
    Go(SceneType::EDungeonList);
    // The next stage shows the party from before the change: own[0] in front again, own[2] at the
    // back, and the hero from the bench out of it.
    Open(GroupStage + 1);
    EXPECT_EQ(Party(), own);
}

TEST_F(TeamScreenTest, ADisplacedHeroComesBackAfterARestartUnlessHisPlaceWasSettledElsewhere)
{
    Open();
    const std::int64_t displaced = Party()[0];
    const auto settled = screen->Slots()[0].Clone();
    settled->UnitUID = Benched();
    // The unsettled round has to come first, since the other one changes who holds the place.
    for (const bool isSettled : {false, true}) {
        Open(FixedHeroStage);
        Press("GameStartBtn");
        if (isSettled)
            OnServer([settled] { Server::MergeParty(settled->SlotType, {settled}); });
        RestartBoth();
        Open();
        EXPECT_EQ(Party()[0], isSettled ? settled->UnitUID : displaced);
    }
}

TEST_F(TeamScreenTest, OnlyAChangeOfHeroesSparkles)
{
    Open();
    const auto sparkle = Card("Front1")->FindBelow("ef_ui_hero_set");
    Session().LogInAnew();
    Settle();
    EXPECT_FALSE(sparkle->IsOn());
    Press("Front1");
    TapListed(Benched());
    EXPECT_TRUE(sparkle->IsOn());
}

TEST_F(TeamScreenTest, HeroesPassOverAPlaceThatIsClosedToThem)
{
    Open(GroupStage);
    for (const auto& [place, button] : {std::pair(0, "Front1"), {2, "Back1"}})
        if (Party()[place] != NoHeroUID)
            Press(button);
    // Gives the first listed hero who has no copy of himself in the party and who either may not
    // stand at Back1 (true) or may (false).
    const auto benched = [this](bool isMisfit) {
        return *std::ranges::find_if(screen->miniProfileScrollView->item, [this, isMisfit](const auto& card) {
            const auto hero = BMUserInfo::GetUnitAndItemInfo(card->info->UID);
            return !screen->CheckDulpicateParty(card->info->ID) &&
                   BMContents::CheckLimitSlot(GroupStage, ToInt(EUnitPosition::EBack_1), hero).rejected == isMisfit;
        });
    };
    // The first misfit goes to Front1. Back1 is then the last free place, so the second finds
    // none, and the message says whom it is kept for. The text is read before TakeMessage closes
    // the popup.
    for (const bool isPlaced : {true, false}) {
        const auto misfit = benched(true);
        EXPECT_FALSE(misfit->Object()->FindBelow("Reserved")->IsShown());
        TapListed(misfit->info->UID);
        if (!isPlaced)
            EXPECT_THAT(ShownTexts(), Contains("That place is reserved: Zircon, 2★+"));
        EXPECT_EQ(TakeMessage(), !isPlaced);
        EXPECT_EQ(misfit->GetParty(), isPlaced);
        EXPECT_EQ(Party()[2], NoHeroUID);
    }

    EXPECT_TRUE(benched(false)->Object()->FindBelow("Reserved")->IsShown());
    TapListed(benched(false)->info->UID);
    const Uids full = Party();
    EXPECT_THAT(full, Not(Contains(NoHeroUID)));
    screen->ReplaceUnit(full[2], benched(true)->info->UID);
    Settle();
    EXPECT_TRUE(TakeMessage());
    // Front1 has the misfit and Back1 the fitting hero, so a swap would put the misfit at Back1
    // from whichever side the drag starts.
    for (const auto& [from, to] : {std::pair("Front1", "Back1"), {"Back1", "Front1"}}) {
        Drag(At(from), At(to));
        EXPECT_TRUE(TakeMessage());
    }
    EXPECT_EQ(Party(), full);
}

TEST_F(TeamScreenTest, TheServerRefusesPartiesThatCannotBe)
{
    Open();
    const Uids old = Party();
    const auto misfit = *std::ranges::find_if(screen->miniProfileScrollView->item, [](const auto& card) {
        const auto hero = BMUserInfo::GetUnitAndItemInfo(card->info->UID);
        return !card->GetParty() && BMContents::CheckLimitSlot(GroupStage, ToInt(EUnitPosition::EBack_1), hero).rejected;
    });
    // Each slot gives the party, the position and the hero. The positions used are 1, 2, 10 and
    // 11, so 7 and 12 name none. The last case is wrong only for the stage with the limit, where
    // this hero may not stand at 10.
    const std::vector<std::vector<BRPartyInfo>> cases{
        {{13, 1, old[0]}},                                  // of another party
        {{0, 7, -1}},                                       // no position
        {{0, 12, misfit->info->UID}},                       // a fifth hero
        {{0, 1, 987654}},                                   // not the player's
        {{0, 1, old[1]}},                                   // stands elsewhere
        {{0, 1, -1}, {0, 1, -1}},                           // one position twice
        {{0, 1, -1}, {0, 2, -1}, {0, 10, -1}, {0, 11, -2}}, // nobody
        {{0, 10, misfit->info->UID}},
    };
    for (const auto& slots : cases) {
        PartySlots sent;
        for (const BRPartyInfo& slot : slots)
            sent.push_back(Ref<BRPartyInfo>::Make(slot));
        // The last case is known by its address, which needs the loop to go by reference; a copy
        // would be tried on stage 1, where the limit does not apply.
        const std::int32_t stage = &slots == &cases.back() ? GroupStage : 1;
        EXPECT_THROW(OnServer([&] { Server::MergePartyFor(stage, 0, sent); }), Server::Refusal) << ToJson(sent);
    }

    // A party that can be is accepted: old[0] stays in his place and gets the switches 5, which
    // are the bits 0 and 2.
    GameServer::ChangePartyReq(0, {Ref<BRPartyInfo>::Of({0, 1, old[0], 5})});
    Settle();
    EXPECT_EQ(BMUserInfo::GetDungeonPartyInfo().front()->SkillOnOff, 5);
    ExpectStoreMatchesAccount();
}

TEST_F(TeamScreenTest, SortFilterAndAutoPlayOutlastTheScreen)
{
    Open();
    const auto listed = [this] { return std::ssize(screen->miniProfileScrollView->item); };
    const auto all = listed();
    Press("AutoOff");
    Press("SortFilterBtn");
    // The second press on the level button turns the order round, to the rising one that is
    // checked below.
    for (const auto* control : {"SortLevelBtn", "SortLevelBtn", "ElementFireToggle"})
        Press(control);
    const auto fiery = listed();
    // More than one fiery hero, or the order would prove nothing; fewer than all, or the filter
    // would.
    EXPECT_THAT(fiery, testing::AllOf(Gt(1), Lt(all)));
    EXPECT_THAT(Inspector::Look(), IsEmpty());

    Open();
    BMUserInfo::LoadUserLocalInfo();
    Open();
    EXPECT_TRUE(screen->autoOn->IsShown());
    EXPECT_EQ(listed(), fiery);
    EXPECT_EQ(screen->filterObj->SortType(), SortFilterUI::SORT::LEVEL_UP);
    EXPECT_TRUE(
        std::ranges::is_sorted(screen->miniProfileScrollView->item, {}, [](const auto& card) { return card->info->Level; }));
    Press("SortFilterBtn");
    Press("ClearFilters");
    EXPECT_EQ(listed(), all);

    // The collection book keeps its filters, but not its sort.
    screen->filterObj->Init(SortFilterUI::CollectionBook);
    Press("SortHpBtn");
    Press("GradeSToggle");
    // The second Init stands for opening the book again: the health sort falls back to the sort by
    // class, and the grade filter stays.
    screen->filterObj->Init(SortFilterUI::CollectionBook);
    EXPECT_EQ(screen->filterObj->SortType(), SortFilterUI::SORT::CLASS_DOWN);
    EXPECT_TRUE(screen->filterObj->FilterOn(SortFilterUI::FILTER::GRADE_S));

    PressBack();
    EXPECT_FALSE(screen->filterObj->IsVisible());
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonTeamSetting);
}

TEST_F(TeamScreenTest, TheTutorialsCardShowsALentHeroAndTakesNoTap)
{
    Open();
    const auto lent = BMContents::GetTutorialDungeonFakeUnits().front();
    screen->Slots().front()->UnitUID = lent->UID;
    const auto source = Template::Parse(R"({"template": "common:TeamSelectUnitProfile", "TeamSelectUnitProfile": null,
        "TutorialTeamSelectUnitProfile": {"position": "EFront_1", "profile": "Select"}})",
                                        "Lent");
    const auto card = source->Instantiate(screen->Object())->Get<TutorialTeamSelectUnitProfile>();
    Settle();
    // Lent is the name given to the template. A press on an ordinary card at this place would
    // remove the hero; here he stays.
    Press("Lent");
    EXPECT_EQ(card->profile->unitInfo->ID, lent->ID);
    EXPECT_EQ(Party().front(), lent->UID);
}
