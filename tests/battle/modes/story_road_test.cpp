/*
 * Plays story stages by hand, automatically and in repeated series, and checks clears, tickets and
 * popups against client and server. StoryRoad knows how to play single turns and starts with a new
 * player; RepeatPlay builds on it with a veteran and the steps of a series. A series runs from
 * StartSeries to PlayToSummary, and the tests step in between to stop it, refuse a call or break a
 * link. Tickets are measured against the balance read before the test, and calls are counted by
 * name.
 */
#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/play_unit_info.h"
#include "base/records/account/br_collection_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/battle_mode.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "battle/scene/play_base_scene.h"
#include "battle/steps/step_route.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/commanders.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "support/mode_test.h"
#include "widgets/small/count_chooser.h"

using testing::Contains;
using testing::IsSupersetOf;

namespace {

std::int64_t Tickets()
{
    return BMUserInfo::GetResourceValue(ResourceType::TotalDungeonTicket);
}

class StoryRoad : public ModeTest {
protected:
    // A new player is the default; a derived fixture passes another kind, as RepeatPlay does.
    explicit StoryRoad(PlayerKind kind = PlayerKind::New) : ModeTest(kind) {}

    // The first blocks go into the chain as they come.
    void PlayATurn()
    {
        // The hand is read again for every block, because each tap moves one into the chain.
        // Chains that are hidden or belong to the other team are passed over. The pauses let the
        // hand come to rest before the next tap.
        for (int block = 0; block < 4; ++block) {
            Pass(0.5);
            const auto hand = BattleScene()->pannel->WaitChains();
            const auto first = std::ranges::find_if(
                hand, [](const auto& chain) { return chain->IsShown() && chain->block->currentTeam == UnitTeam::Team1p; });
            SimulatedInput::Tap((*first)->Object());
        }
        Pass(0.5);
        SimulatedInput::TapNamed("BtnTurnAction");
        Pass(1);
    }

    void PlayByHand()
    {
        PlayToControl();
        // Ends when control is not given back, which is the case once the result is open. The
        // limit of 20 turns keeps a battle that nobody wins from going on for ever.
        for (int turn = 0; turn < 20 && BattleScene()->battle->isControlOpen; ++turn) {
            PlayATurn();
            // After a turn either the next one opens or the result appears. Waiting for control
            // alone would hang after the last blow.
            PlayUntil([] { return BattleScene()->battle->isControlOpen || IsOpen("PopupboxDungeonResult"_popup); });
        }
    }

    void StartFromTheHub()
    {
        Go(SceneType::EMenu);
        for (const auto* button : {"DungeonButton", "SelectDungeonBtn", "GameStartBtn"})
            Press(button);
    }
};

TEST_F(StoryRoad, ANewPlayerWinsTwoStagesByPressesAndKeepsThemOverARestart)
{
    StartFromTheHub();
    PlayByHand();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Victory"));
    ExpectStoreMatchesAccount();

    Press("Ways/NextDungeonBtn");
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 2);
    // The button may lead to the stage list or straight to the team screen, and only the list
    // needs this press.
    if (BMScene::CurrentScene() == SceneType::EDungeonList)
        Press("SelectDungeonBtn");
    // The second stage is fought without a turn by hand, so PlayToResult alone has to carry it to
    // its end.
    Press("AutoOff");
    Press("GameStartBtn");
    PlayToResult();
    Press("RetryBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonTeamSetting);
    EXPECT_EQ(BMSound::Instance()->LastBackground(), "main5") << "a battle's music ends with it";
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);

    // After the restart the clear can only come from what was stored. Stage 3 shows that no more
    // than the two stages won is kept.
    RestartBoth();
    EXPECT_TRUE(BMContents::CheckDungeonClear(2));
    EXPECT_FALSE(BMContents::CheckDungeonClear(3));
}

TEST_F(StoryRoad, GivingUpIsADefeatThatClearsNothing)
{
    // Replaces the new player with whom the fixture has begun.
    SignIn(PlayerKind::Veteran);
    StartFromTheHub();
    GiveUp();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_FALSE(BMContents::CheckDungeonClear(BMUserInfo::State().SelectDungeon));
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
}

TEST_F(StoryRoad, TheHeroWhomAStageLendsFightsInAnEmptyPlace)
{
    constexpr std::int32_t StageOfOsmund = 4, Osmund = 6;
    BMUserInfo::State().SelectDungeon = StageOfOsmund;
    // The battle is built without a scene, since only the choice of the lent hero is asked for.
    Battle battle{std::make_unique<BattleMode>()};
    // The party fills slots 1 and 2. What comes back is only the lent hero, not the party with him
    // added, hence the size of 1.
    const auto team =
        BattleMode().CheckVirtualUnit(battle, {Ref<BRPartyInfo>::Of({.SlotIndex = 1}), Ref<BRPartyInfo>::Of({.SlotIndex = 2})});
    ASSERT_EQ(team.size(), 1u);
    EXPECT_EQ(team.front().unitInfo->ID, Osmund);
}

class RepeatPlay : public StoryRoad {
protected:
    RepeatPlay() : StoryRoad(PlayerKind::Veteran) {}

    void OpenStage(std::int32_t dungeonID)
    {
        // The stage is chosen before the scene opens, so that the team screen is built for it.
        BMUserInfo::SetContents(dungeonID);
        Go(SceneType::EDungeonTeamSetting);
    }

    // Fights stage 1 the given number of times. The last press also starts the first battle, so
    // callers go on with PlayToControl or PlayToSummary and press no start button.
    void StartSeries(std::int32_t battles)
    {
        OpenStage(1);
        Press("RepeatBtn");
        while (Scene::Root().GetBelow<CountChooser>()->count.Value() < battles && !HasFailure())
            Press("PlusBtn");
        Press("OkBtn");
    }

    void ReadWhyItWasRefused()
    {
        // The reason has to be read before the result may open. The popup is then closed with the
        // back key, and the series can go on to its summary.
        PlayUntil([] { return IsOpen("PopupboxConfirm"_popup); });
        Settle();
        EXPECT_FALSE(IsOpen("PopupboxDungeonResult"_popup));
        PressBack();
    }

    void PlayToSummary()
    {
        PlayUntil([] { return IsOpen("PopupboxDungeonRepeatResult"_popup); });
        Settle();
        // By the time the summary is open the series must be over, or the next battle would still
        // count as part of it.
        EXPECT_FALSE(BMUserInfo::State().dungeonRepeatPlayInfo->IsRepeat());
    }

    // Taken from stage 1, the same that StartSeries fights, so that the sums in the tests agree
    // with it.
    const std::int32_t fare = BMContents::GetDungeonData(1)->UseTickCount;
    const std::int64_t ticketsBefore = Tickets();
};

TEST_F(RepeatPlay, ASeriesIsOfferedOnceAllStarsAreWon)
{
    // Each star is one bit: 0b011 is two of three and offers no series, 0b111 is all three and
    // does.
    for (const auto& [stars, isOffered] : {std::pair(0b011, false), {0b111, true}}) {
        BMUserInfo::AddCollection(Ref<BRCollectionInfo>::Of({ToInt(CollectionType::NormalDungeonStarCount), 1, -1, stars}));
        // Leaving for the menu makes the team screen open anew with the stars just set.
        Go(SceneType::EMenu);
        OpenStage(1);
        EXPECT_EQ(SimulatedInput::TapNamed("RepeatBtn"), isOffered) << stars;
    }
}

TEST_F(RepeatPlay, ASeriesFightsAsOftenAsAskedAndPaysForEach)
{
    StartSeries(3);
    PlayToSummary();
    EXPECT_EQ(TakeCountOf("DungeonEndReq"), 3);
    // With a fare of 5 and 100 tickets, three battles leave 85.
    EXPECT_EQ(Tickets(), ticketsBefore - 3 * fare);
    EXPECT_THAT(ShownTexts(), Contains("3/3"));
    ExpectStoreMatchesAccount();
}

TEST_F(RepeatPlay, ALateStageBringsTheThirdCommander)
{
    ASSERT_FALSE(BMUserInfo::GetCommander(3));
    Arrange([] {
        // The stages counted as cleared end with 2008, just before stage 2009, which is opened
        // below.
        for (const std::int32_t stage : {13, 14, 500, 2001, 2002, 2003, 2004, 2005, 2006, 2007, 2008})
            Server::CountUpTo(CollectionType::DungeonClearCount, stage, 1);
        Server::Grant(ResourceType::CharEXP, -1, 1'000'000);
        Server::SetTeam(ToInt(PartyType::Dungeon), {BMUserInfo::GetUnitInfoFromID(59), BMUserInfo::GetUnitInfoFromID(42),
                                                    BMUserInfo::GetUnitInfoFromID(14), BMUserInfo::GetUnitInfoFromID(11)});
    });
    // The stage is opened after the server's part is done, so the team and the clears are there
    // when the screen is built.
    OpenStage(2009);
    Press("GameStartBtn");
    PlayByHand();
    PlayToResult();
    EXPECT_TRUE(BMUserInfo::GetCommander(3));
    ExpectStoreMatchesAccount();
}

TEST_F(RepeatPlay, TheBackKeyClosesTheSummaryBeforeItLeavesTheResult)
{
    StartSeries(1);
    PlayToControl();
    // Opens a popup during the battle. One press of back at the summary must leave neither of the
    // two open.
    Press("btnSkillOnOff");
    PlayToSummary();
    PressBack();
    EXPECT_FALSE(IsOpen("PopupboxDungeonRepeatResult"_popup) || IsOpen("PopupboxSkillOnOff"_popup));
    EXPECT_TRUE(IsOpen("PopupboxDungeonResult"_popup));
    // Only the second press leaves the battle, so the result cannot be skipped by closing the
    // summary.
    PressBack();
    EXPECT_FALSE(BattleScene());
}

TEST_F(RepeatPlay, ANewRankComesWithTheResultAndBeforeTheSummary)
{
    const auto front = [] { return BMPopupBox::FrontPopup()->popupboxType; };
    StartSeries(1);
    PlayToControl();
    // The new rank is planted in the middle of the battle, so it is waiting when the result comes.
    BRLocalData::Instance().rankupData = Ref<PBUserRankUp>::Make();
    // Waits here without PlayToSummary, whose Settle could let time pass before the front popup is
    // looked at.
    PlayUntil([] { return IsOpen("PopupboxDungeonRepeatResult"_popup); });
    EXPECT_TRUE(IsOpen("PopupboxDungeonResult"_popup));
    EXPECT_EQ(front(), "PopupBoxUserRankUp"_popup);
    // Nothing is pressed: the popup for the rank has to give way to the summary by itself.
    Pass(2.5);
    EXPECT_EQ(front(), "PopupboxDungeonRepeatResult"_popup);
}

TEST_F(RepeatPlay, ARefusedEndLeadsToTheHub)
{
    RefuseNext("DungeonEndReq");
    StartSeries(2);
    PlayUntil([] { return IsOpen("PopupboxConfirm"_popup); });
    Settle();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
}

TEST_F(RepeatPlay, AStopOrARefusedStartEndsTheSeriesAfterTheBattleUnderWay)
{
    for (const bool isRefused : {false, true}) {
        StartSeries(3);
        // The first battle has been started by now, so a refusal set below meets the start of the
        // second.
        PlayToControl();
        if (isRefused) {
            RefuseNext("DungeonStartReq");
        } else {
            Press("repeatBtn");
            Press("RepeatStopBtn");
        }
        if (isRefused)
            ReadWhyItWasRefused();
        PlayToSummary();
        // The same count is expected in both rounds, which works because taking a count also
        // empties it.
        EXPECT_EQ(TakeCountOf("DungeonEndReq"), 1) << "refused: " << isRefused;
        EXPECT_TRUE(IsOpen("PopupboxDungeonResult"_popup));
    }
}

TEST_F(RepeatPlay, ASeriesWaitsForWhoeverIsAskedWhetherToStopIt)
{
    // The question is opened first and the battle then ended under it, once as a defeat and once
    // as a victory.
    for (const std::int32_t outcome : {DungeonClear::Lost, DungeonClear::Won}) {
        StartSeries(3);
        PlayToControl();
        Press("repeatBtn");
        EndAtTurnLimit(*BattleScene()->battle, outcome);
        PlayUntil([] { return BMUserInfo::State().dungeonRepeatPlayInfo->playCount > 0; });
        // Gives the series time to start another battle. If it did not wait for the answer, a
        // second DungeonStartReq would be counted below.
        Pass(4);
        Press("RepeatStopBtn");
        PlayToSummary();
        EXPECT_EQ(TakeCountOf("DungeonStartReq"), 1) << outcome;
    }

    StartSeries(2);
    PlayToControl();
    // Here the question is opened and never answered. The series must still start its second
    // battle.
    Press("repeatBtn");
    PlayToSummary();
    EXPECT_EQ(TakeCountOf("DungeonStartReq"), 2) << "he only wanted to see how it stands, and has left";
}

TEST_F(RepeatPlay, ASeriesThatCouldNotBeginIsForgottenInOtherModes)
{
    // The request for three battles stays behind without a battle. The hero stage started next
    // must not take it over.
    RefuseNext("DungeonStartReq");
    StartSeries(3);
    BMPopupBox::CloseAllPopupBox();
    BMUserInfo::SetContents(ContentsType::Hero, 10012);
    Go(SceneType::EHeroDungeonTeamSetting);
    Press("GameStartBtn");
    PlayToControl();
    EXPECT_EQ(BattleScene()->battle->repeatStatus, ERepeatStatus::None);
}

TEST_F(RepeatPlay, ASeriesEndsWhenTheTicketsRunOut)
{
    StartSeries(5);
    // The fare is taken when a battle ends, so the one just begun is still unpaid. With 100
    // tickets and a fare of 5 this takes 90 and leaves 10, enough for two battles; the third start
    // is refused.
    OnServer([this] { Server::Pay(ResourceType::TotalDungeonTicket, -1, ticketsBefore - 2 * fare); });
    ReadWhyItWasRefused();
    PlayToSummary();
    EXPECT_EQ(TakeCountOf("DungeonEndReq"), 2);
    EXPECT_EQ(Tickets(), 0);
}

TEST_F(RepeatPlay, AKillInMidBattleCostsNothingAndTheStageCanBeFoughtAgain)
{
    StartSeries(2);
    PlayToControl();
    RestartBoth();
    // The killed battle was started but never reported, so the balance is the one from before the
    // test. The single battle after it then costs one fare.
    EXPECT_EQ(Tickets(), ticketsBefore);
    StartSeries(1);
    PlayToSummary();
    EXPECT_EQ(Tickets(), ticketsBefore - fare);
}

TEST_F(RepeatPlay, AnEndWhoseReplyIsLostIsReportedAgainAndPaidOnce)
{
    OpenStage(1);
    Press("AutoOff");
    Press("GameStartBtn");
    // Replies are held back so that the server gets the report while the client still waits for
    // its answer.
    servers.DelayReplies(1000);
    std::ptrdiff_t ends = 0;
    // Each look empties the count, so the sum keeps a report from being forgotten between two
    // looks.
    PlayUntil([&] { return (ends += TakeCountOf("DungeonEndReq")) > 0; });
    // Cutting now loses the reply but not the report. The delay is lifted afterwards, so that the
    // second report can be answered.
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Victory", "300"})) << "with its gold";
    // The first report was already taken from the count above, so this one is the repetition. One
    // fare and a matching store show that it was not paid again.
    EXPECT_EQ(TakeCountOf("DungeonEndReq"), 1);
    EXPECT_EQ(Tickets(), ticketsBefore - fare);
    ExpectStoreMatchesAccount();
}

} // namespace
