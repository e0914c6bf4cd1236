/*
 * Plays tag arena matches from end to end with simulated taps and a sample server, and checks what
 * the player sees, what the server is asked and what is stored. The fixture's helpers follow the
 * path of a match: enter the lobby, choose an opponent, watch the rounds, close the result, open
 * the replay. They start from the screen the previous one left, so their order counts. The round
 * results in the user state link battle, result and replay, and a replay is judged by the same
 * lines of text as the match it shows.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/all.h"
#include "battle/modes/tag_arena_record.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/save_tag_arena_info_v2.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/arenas.h"
#include "framework/scenes/bm_scene.h"
#include "net/transport/zip_helper.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/arena_standings.h"
#include "support/running_events.h"
#include "support/teams_test.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

using BMUserInfo::State;
using testing::Contains;
using enum PartyType;
using enum SceneType;

namespace {

// A match pays this resource out and a cube costs 100 of it: in the cube test 199 becomes 99.
constexpr auto Medal = static_cast<ResourceType>(130);
constexpr std::int32_t NoReplayText = 8504;

std::int64_t Tickets()
{
    return BMUserInfo::GetResourceValue(ResourceType::TagArenaTicket);
}

class TagArena : public TeamsTest {
protected:
    // A line for each round: its verdict, its turns, and the HP that each unit has left.
    using Rounds = std::vector<std::string>;

    // The tier-up popup is closed if it has opened, so later presses start from the bare lobby
    // either way. A failed assertion leaves only this helper; the test that called it runs on.
    void EnterLobby()
    {
        Go(EMenu);
        Press("ArenaBtn");
        Press("tagArenaBtn");
        if (IsOpen("PopupboxTagPVPTierUp"_popup))
            PressBack();
        ASSERT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
    }

    void ChooseOpponent()
    {
        EnterLobby();
        Press("Card4/opponentObj/matchBtn");
    }

    // Takes the first card whose hero belongs to no party. When Tap returns false the search moves
    // on to the next card, and the test fails here if none is left.
    void PickFromList()
    {
        for (const auto& card : Scene::Root().GetBelow<UnitProfileScrollView>()->item)
            if (!card->GetParty() && SimulatedInput::Tap(card->Object()))
                return Settle();
        FAIL() << "no free hero is in sight";
    }

    // Collects the lines inside the predicate that PlayUntil keeps asking, so battles are sampled
    // while they run. The caller's isOver is asked after the sampling, so a round that ends in the
    // same step as the watch is still recorded.
    Rounds Watch(const std::function<bool()>& isOver)
    {
        Rounds rounds;
        PlayUntil([&] {
            // The size of the list guards against recording a round twice. When round 0 has ended,
            // size 0 equals round 0 and a line is added; the size is then 1, and nothing more is
            // added until the round counter is 1 and that battle has ended too. Steps in which
            // scenes are changing are passed over.
            const auto scene = BattleScene();
            if (scene && scene->battle && scene->battle->hasEnded && !BMScene::isMoveScene() &&
                std::ssize(rounds) == BMUserInfo::GetTagArenaRound()) {
                rounds.push_back(fmt::format("{} in turn {}:", scene->battle->dungeonClear, scene->battle->currentTurn));
                // HP below zero is raised to 0 before it is rounded, so -37.2 is written as 0 and
                // 12.6 as 13. Match and replay are compared as strings, so the order of the units
                // matters as well.
                for (const auto& unit : scene->battle->unitScriptList)
                    rounds.back() += fmt::format(" {}={:.0f}", unit->unitInfo->ID, std::max(unit->currentHP, 0.0));
            }
            return isOver();
        });
        Settle();
        return rounds;
    }

    // Ends at the final result popup, so it serves a match of two rounds and one of three alike.
    Rounds PlayMatch()
    {
        return Watch([] { return IsOpen("PopupboxTagArenaDungeonFinalResult"_popup); });
    }

    void CloseResult()
    {
        PlayUntil([] { return !IsOpen("PopupboxPush"_popup); });
        Settle();
        Press("CloseBtn");
    }

    void OpenLatestReplay()
    {
        Press("btnHistory");
        Press("BtnReview");
        ASSERT_EQ(BMScene::CurrentScene(), ETagArenaReplay);
    }

    // Waits for the first turn, so that pause is pressed in a battle that is already under way.
    // The round is skipped only after the question that follows is answered with Yes.
    void SkipRound()
    {
        PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn > 0; });
        Press("pauseBtn");
        PlayToPopup("PopupboxYesNo"_popup);
        Press("Yes");
    }
};

TEST_F(TagArena, AMatchIsPaidOnceAndItsReplayShowsItAfterARestart)
{
    ChooseOpponent();
    const std::int64_t tickets = Tickets(), medals = BMUserInfo::GetResourceValue(Medal);
    // The drag puts the second team ahead of the first, which is why the attack and defence teams
    // are compared crosswise below.
    DragUp("Team2", 140);
    // Two taps in a row without settling in between must still send one join request and cost one
    // ticket.
    SimulatedInput::TapNamed("btnSkipStart");
    SimulatedInput::TapNamed("btnSkipStart");
    const Rounds fought = PlayMatch();
    // Two rounds are the least a match takes; a third follows only when they leave it undecided.
    ASSERT_GE(fought.size(), 2);
    EXPECT_EQ(TakeCountOf("JoinTagArenaReq"), 1);
    EXPECT_EQ(HeroesOf(TagArenaAttack1), HeroesOf(TagArenaDefense2));
    EXPECT_EQ(HeroesOf(TagArenaAttack2), HeroesOf(TagArenaDefense1));
    EXPECT_EQ(Tickets(), tickets - 1);
    EXPECT_GT(BMUserInfo::GetResourceValue(Medal), medals);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(16769)));
    // A copy, because the restart and the replay work on the live state that it is compared with
    // later.
    const auto results = State().tagArenaResult;
    CloseResult();
    EXPECT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
    ExpectStoreMatchesAccount();

    RestartBoth();
    EnterLobby();
    OpenLatestReplay();
    // Empties the list of requests, so that the count of reward requests below covers the replay
    // alone.
    TakeRequests();
    // The replay returns to the lobby by itself, and its verdicts, turns and remaining HP must
    // equal those of the match line by line.
    EXPECT_EQ(Watch([] { return BMScene::CurrentScene() == ETagArenaEntrance; }), fought);
    EXPECT_EQ(State().tagArenaResult, results);
    EXPECT_EQ(TakeCountOf("PlayTagArenaRewardReq"), 0);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(TagArena, RoundsAreSkippedOneByOneAndANewLoginCountsNoneTwice)
{
    ChooseOpponent();
    const std::int64_t tickets = Tickets();
    Press("btnStart");
    SkipRound();
    // The first result must be in before the new login; the match then has to resume at round
    // index 1 with exactly that one result.
    PlayUntil([] { return !State().tagArenaResult.empty(); });
    Session().LogInAnew();
    PlayUntil([] { return BMUserInfo::GetTagArenaRound() == 1 && !BMScene::isMoveScene(); });
    EXPECT_EQ(State().tagArenaResult.size(), 1);
    SkipRound();
    // Eight is two teams of four positions, so units left over from the first round would show as
    // a higher count.
    EXPECT_EQ(BattleScene()->battle->unitScriptList.size(), 8);
    PlayUntil([] { return State().tagArenaResult.size() == 2; });
    if (BMUserInfo::CheckTagArenaRoundResult() == DungeonClear::Undecided) {
        PlayUntil([] { return BMUserInfo::GetTagArenaRound() == 2 && !BMScene::isMoveScene(); });
        SkipRound();
    }

    // The reply to the end is lost.
    servers.DelayReplies(1000);
    // Stops as soon as the reward request has been sent. At most 500 steps of 0.1 pass, 50 in all,
    // well short of the reply delay of 1000, so the links are cut while the answer is still
    // outstanding.
    for (int frame = 0; frame < 500 && TakeCountOf("PlayTagArenaRewardReq") == 0; ++frame)
        Frame::Step(0.1);
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayMatch();
    EXPECT_EQ(Tickets(), tickets - 1);
    const auto results = State().tagArenaResult;
    PressBack();
    ASSERT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
    ExpectStoreMatchesAccount();

    OpenLatestReplay();
    for (std::int32_t round = 0; round < std::ssize(results); ++round) {
        PlayUntil([round] { return BMUserInfo::GetTagArenaRound() == round && !BMScene::isMoveScene(); });
        // During a replay the results hold only the rounds already shown: none at round 0, the
        // first at round 1, the first two at round 2.
        EXPECT_EQ(State().tagArenaResult, std::vector(results.begin(), results.begin() + round));
        SkipRound();
    }
    EXPECT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
}

TEST_F(TagArena, ASpoiledRecordIsRefusedWithAMessage)
{
    ChooseOpponent();
    Press("btnSkipStart");
    PlayMatch();
    const std::string sound = TagArenaRecord::ToText(*State().tagPlayDataV2);
    // Proves that the unspoiled text is accepted, so the refusals below come from the spoiling.
    ASSERT_TRUE(TagArenaRecord::FromText(sound));

    using Spoil = void (*)(SaveTagArenaInfoV2&);
    // The lambdas capture nothing and therefore convert to one plain function pointer type, which
    // lets them share a list. Each breaks a single rule of a record.
    for (const Spoil spoil : std::initializer_list<Spoil>{
             [](auto& round) { round.tagRound = 7; },
             [](auto& round) { round.saveUnit[0]->unitID = 987654; },
             [](auto& round) { round.saveUnit[0]->position = 99; },
             [](auto& round) { round.saveUnit[0]->team = -3; },
             [](auto& round) { round.saveUnit.push_back(round.saveUnit[0]); },
             [](auto& round) { round.gameData.resize(3); },
             [](auto& round) { round.gameData[2]->gameData.pop_back(); },
             [](auto& round) { round.gameData[2] = nullptr; },
         }) {
        // Parsed afresh for each case, so that one spoiling does not carry over to the next. Index
        // 1 is the second round, which exists because a match takes at least two.
        const auto match = TagArenaRecord::FromText(sound);
        spoil(*match->saveData[1]);
        EXPECT_FALSE(TagArenaRecord::FromText(TagArenaRecord::ToText(*match)));
    }
    // These fail as a whole text: one that is no record, one cut in half, and one that is properly
    // compressed but holds an empty object.
    for (const std::string& text : {std::string("%%"), sound.substr(0, sound.size() / 2), ZipHelper::CompressToString("{}")})
        EXPECT_FALSE(TagArenaRecord::FromText(text));

    CloseResult();
    // With an empty log the replay scene has nothing to play; it must say so and still let the
    // back key lead to the lobby.
    State().tagArenaBattleLog = Ref<BRArenaBattleLog>::Make();
    BMScene::LoadScene(ETagArenaReplay);
    Settle();
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(NoReplayText)));
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
}

TEST_F(TagArena, TheAttackTeamsAreEditedInTheirDraggedOrder)
{
    ChooseOpponent();
    Press("btnTeamSetting");
    DragUp("Team3", 140);
    // Pressing its four filled positions empties the third team, which the drag has moved to
    // second place. The start is then held up by a question.
    for (const char* position : {"Front1", "Front2", "Back1", "Back2"})
        Press(fmt::format("Team3/Team/Cards/{}", position));
    Press("StartPvPBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup)) << "a team is empty";
    PressBack();

    Press("Team1SelectToggle");
    Press("Team2SelectToggle");
    PickFromList();
    // The first join is refused and the second is answered late. Neither the refusal nor a back
    // press during the wait may keep the match from being played.
    RefuseNext("JoinTagArenaReq");
    Press("btnSkipStart");
    PressBack();
    servers.DelayReplies(1);
    SimulatedInput::TapNamed("btnSkipStart");
    PressBack(); // too late
    servers.DelayReplies(0);
    PlayMatch();
    EXPECT_EQ(HeroesOf(TagArenaAttack1), HeroesOf(TagArenaDefense1));
    // The one hero picked above is all that the emptied team holds.
    EXPECT_EQ(HeroesOf(TagArenaAttack2).size(), 1);
    EXPECT_EQ(HeroesOf(TagArenaAttack3), HeroesOf(TagArenaDefense2));
    CloseResult();
    EXPECT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
    ExpectStoreMatchesAccount();
}

TEST_F(TagArena, TheLevelEventSetsTheLevelsOfAMatchAndLeavesTheStoredHeroes)
{
    ChooseOpponent();
    const auto opponent = State().tagArenaMatchUserInfo->GetCurrentTagPvPMatchUserInfo();
    // Taken as text before the event starts, because the opponent object itself could be changed
    // in place.
    const std::string stored = ToJson(*opponent);
    RunEvent(ToInt(EEVENT::EVENT_ID_5022), "45");
    BMScene::ReloadScene();
    Settle();
    // Two players with three teams of four heroes make 24 cards.
    EXPECT_EQ(std::ranges::count(ShownTexts(), "Lv. 45"), 24);
    Press("btnSkipStart");
    PlayMatch();
    EXPECT_EQ(std::ranges::count(ShownTexts(), "Lv. 45"), 24);
    EXPECT_EQ(HeroesOf(TagArenaAttack3), HeroesOf(TagArenaDefense3));
    for (const auto& unit : State().tagPlayDataV2->saveData.at(0)->saveUnit)
        EXPECT_EQ(unit->unitLevel, 45);
    EXPECT_EQ(ToJson(*opponent), stored);

    // A hero is shown in his skin.
    CloseResult();
    const auto theirs = State().selectedPvPMatchPlayer->vecUnitInfo;
    for (const auto& hero : theirs)
        hero->vecEquipInfo = {Ref<BRUnitEquipInfo>::Of({hero->UID, ToInt(EItemType::Skin), 70001})};
    // The popup is opened anew so that its cards are built from the heroes with their skins on.
    BMPopupBox::ShowPopupBox(Ref<PBTagArenaDungeonFinalResult>::Make());
    Settle();
    for (const auto& card : Scene::Root().FindBelow("MatchUser")->GetAllBelow<UnitProfile>())
        if (card->Object()->IsShown())
            EXPECT_EQ(card->info->GetSkinIndex(), 1);
}

TEST_F(TagArena, TheFirstDefenceMustBeSavedAndEntersTheSeason)
{
    // The first pass lets the offer of opponents through and the second has it refused; saving the
    // defence must succeed in both.
    for (const bool isOfferRefused : {false, true}) {
        Arrange([] {
            for (const PartyType party : {TagArenaDefense1, TagArenaDefense2, TagArenaDefense3})
                for (const auto& slot : BMUserInfo::GetPartyInfo(party))
                    State().UserUnitPartyInfo.Remove(Type3Key::GetKey(*slot));
            Server::StandingIn(ArenaKind::TagArena)->iSeasonID = -1;
        });
        EnterLobby();
        // Without a defence, going back ends on the defence screen, which has no back button,
        // instead of leaving the arena.
        PressBack();
        PressBack();
        ASSERT_EQ(BMScene::CurrentScene(), ETagArenaDefenseTeamSetting);
        EXPECT_FALSE(SimulatedInput::PointOfNamed("BackSceneBtn"));
        // One hero in each team is enough for the defence to be saved.
        for (const char* toggle : {"Team1SelectToggle", "Team2SelectToggle", "Team3SelectToggle"}) {
            Press(toggle);
            PickFromList();
        }
        if (isOfferRefused)
            RefuseNext("ChangeTagArenaMatchUserReq");
        Press("StartPvPBtn");
        EXPECT_EQ(BMScene::CurrentScene(), ETagArenaEntrance);
        EXPECT_NE(State().tagArenaMatchUserInfo->userArenaInfo->iSeasonID, -1);
        ExpectStoreMatchesAccount();
        BMPopupBox::CloseAllPopupBox();
    }
}

TEST_F(TagArena, CubesAreOpenedWhileTheMedalsLast)
{
    // At 100 a cube, 199 pays for one and leaves 99. The refused first attempt must cost nothing,
    // or the rest would not be 99.
    Arrange([] { Server::Holding(Medal)->Value1 = 199; });
    EnterLobby();
    Press("BtnCube");
    EXPECT_THAT(ShownTexts(), Contains("Cubes you can open: 1"));
    RefuseNext("CubeRewardReq");
    Press("ReceiveBtn");
    PressBack();
    Press("ReceiveBtn");
    EXPECT_FALSE(IsOpen("PopupboxTagArenaCubeReward"_popup));
    EXPECT_EQ(BMUserInfo::GetResourceValue(Medal), 99);
    ExpectStoreMatchesAccount();

    // The cube popup is opened again with 99 left. That is too little, so a message must appear
    // without any request being sent.
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("BtnCube");
    TakeRequests();
    Press("ReceiveBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_EQ(TakeCountOf("CubeRewardReq"), 0);
}

} // namespace
