/*
 * Plays the dimension gap mode from the stage list through the team screen into battle and back,
 * with the sample server keeping the run. A run consists of a stage, a score, the wounds of heroes
 * and monsters and a party that is locked until points are paid. GapRun reads the client's copy
 * and ServersRun the server's, and ExpectStoreMatchesAccount compares the two sides after a
 * change. Many tests upset the order of events on purpose, with late or lost replies, a new day or
 * a new week, to show that the run moves on once and that old results don't leak into a new one.
 */
#include "base/enums/modes/season_type.h"
#include "base/records/dungeons/br_dimension_gap_play.h"
#include "battle/modes/instant_goal.h"
#include "battle/units/base_play_unit.h"
#include "content/assets/asset.h"
#include "content/rows/dimension_gap_rows.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/doors.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dimension_gap.h"
#include "sample/server/core/handler.h"
#include "screens/dimension_gap/dimension_gap_dungeon_list_scroll_view.h"
#include "support/mode_test.h"
#include "widgets/missions/mission_reward_icon_ui.h"
#include "widgets/team/team_launch_scene.h"

using testing::Contains;
using testing::Not;
using enum SceneType;

namespace {

// The veteran's run stands at the third stage, and one of his party has fallen.
constexpr std::int32_t First = 30201, Third = 30203, Last = 30206;

const UserDimensionGapInfo& GapRun()
{
    return *BMUserInfo::State().dimensionInfo;
}

// Gives the server's own record for editing, so it belongs inside Arrange, OnServer or
// servers.Run.
BRDimensionGapInfo& ServersRun()
{
    return *Server::Own<BRDimensionGapInfo>();
}

std::int64_t FallenHero()
{
    // The result is used without a check, so a hero with no HP left must exist when this is
    // called.
    return FindFirst(GapRun().unitInfo.Values(), [](const auto& hero) { return hero.HP < 1; })->UnitUID;
}

class DimensionGapTest : public ModeTest {
protected:
    Doors doors;

    void Enter()
    {
        Go(EMenu);
        doors.ToDimensionGap();
        Settle();
    }

    void Fight()
    {
        Press("DimentionStartBtn");
        // Leaves auto play on whatever it was before: AutoOff is the button on show while it is
        // off. With it on, the battle reaches its result without input.
        if (!IsShown("AutoOn"))
            Press("AutoOff");
        Press("GameStartBtn");
    }

    void Confirm(std::string_view button)
    {
        Press(button);
        Press("Yes");
    }

    // Confirms the first, and presses the second while that request is under way.
    void PressBeforeTheAnswerTo(std::string_view first, std::string_view second)
    {
        // The reply takes 3 seconds. The second button is tapped after 1, while the request is
        // still open, and the 4 seconds after that carry the test past the reply.
        servers.DelayReplies(3);
        Press(first);
        SimulatedInput::TapNamed("Yes");
        Pass(1);
        SimulatedInput::TapNamed(second);
        Pass(4);
        Settle();
    }

    void TouchMission(std::size_t stage)
    {
        // The index counts from 0, so 3 is the card of the fourth stage.
        SimulatedInput::Tap(Scene::Root().GetBelow<DimensionGapDungeonListScrollView>()->item.at(stage)->missionIcon->Object());
        Settle();
    }

    static Link<TeamLaunchScene> Team() { return Scene::Root().GetBelow<TeamLaunchScene>(); }
    static Vec2 At(std::string_view name) { return SimulatedInput::CenterOf(Scene::Root().FindBelow(name)); }
};

TEST_F(DimensionGapTest, AWinMovesTheRunOnWithItsWoundsAndARestartKeepsThem)
{
    // Puts the run back to the first stage with fresh monsters, and plants a best result of 9 from
    // last week for the same group. The win must replace that number instead of being measured
    // against it.
    Arrange([] {
        ServersRun().DungeonID = First;
        ServersRun().vecMonsterInfo.clear();
        const std::int32_t lastWeek = Server::Season(SeasonType::Weekly) - 1;
        Server::State().dimensionGapPlay = {Ref<BRDimensionGapPlay>::Of({GapRun().GroupID, lastWeek, /*ClearStageIndex=*/9})};
    });
    // Both are read before the battle, which changes the score.
    const std::int32_t score = GapRun().DailyScore;
    const std::int64_t fallen = FallenHero();
    Enter();
    Fight();
    PlayToResult();
    // The fallen hero stays out of the battle, so three stand in the team.
    EXPECT_EQ(BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p).size(), 3u);
    EXPECT_THAT(ShownTexts(), Contains("Victory"));
    EXPECT_GT(GapRun().DailyScore, score);
    OnServer([] { EXPECT_LT(Server::State().dimensionGapPlay.at(0)->ClearStageIndex, 9) << "last week's doesn't count"; });
    const auto survivor = BattleScene()->battle->GetLiveUnit(TeamType::Ally).front();
    // Taken before the battle scene is left, because its units go with it. The cast drops the
    // fraction, as the run keeps whole HP.
    const auto [uid, hp] = std::pair(survivor->unitInfo->UID, static_cast<std::int32_t>(survivor->currentHP));

    EXPECT_FALSE(IsShown("NextDungeonBtn")) << "the party is the same";
    PressBack();
    // The battle starts from the stage list, and the stage chosen there must already be the next
    // one, 30202.
    Press("DimentionStartBtn");
    Press("GameStartBtn");
    PlayToControl();
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, First + 1);
    // Giving up leaves the wounds of the first battle as they were, so the HP noted above must
    // still be there after both sides restart.
    GiveUp();
    PlayUntil([] { return BMScene::CurrentScene() == EDimentionGapStageSelect; });
    ExpectStoreMatchesAccount();

    RestartBoth();
    EXPECT_EQ(GapRun().DungeonID, First + 1);
    EXPECT_EQ(GapRun().GetCurrentDimensionGapUnitState(uid)->HP, hp);
    EXPECT_EQ(GapRun().GetCurrentDimensionGapUnitState(fallen)->HP, 0);
}

TEST_F(DimensionGapTest, AfterALossTheMonstersKeepTheirWoundsAndTheTurnsGoOn)
{
    Arrange([] {
        ServersRun().DungeonID = Last;
        // The monster at position 1 starts with 0 HP and so is already dead. The one at position 2
        // is left to win the battle and to carry its wounds into the next.
        ServersRun().vecMonsterInfo = {Ref<BRDimensionGapStageMonsterInfo>::Of({Last, 1, 0})};
        ServersRun().vecStageInfo.back()->GoalID = 6; // within 8 turns
    });
    Enter();
    Fight();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    PressBack();
    // Both are read between the two battles, as the values from which the second has to go on. At
    // least one turn must have been used, or the checks below would prove nothing.
    const std::int32_t turns = BMUserInfo::GetCurrentDimensionGapStageInfo()->TurnCount;
    const std::int32_t keepersHP = GapRun().GetDimensionGapMonster(Last, 2)->HP;
    ASSERT_GT(turns, 0);

    // Nobody is left to start with, which a message tells.
    Press("DimentionStartBtn");
    TakeRequests();
    Press("GameStartBtn");
    EXPECT_EQ(TakeCountOf("DimensionGapStartReq"), 0);
    PressBack();

    // A new team is paid for, auto play is switched off again, and the hero with ID 3 takes the
    // front place. Without auto play the battle stops at the first moment of control, before
    // anything else has changed.
    Confirm("TeamSelectEnableBtn");
    Press("AutoOn");
    Press("Front1");
    Team()->OnChangeUnit(FindBy(BMUserInfo::GetUnitList(), &BRUnitInfo::ID, 3)->UID);
    Pass(1);
    Press("GameStartBtn");
    PlayToControl();
    const Battle& battle = *BattleScene()->battle;
    EXPECT_EQ(battle.currentTurn, turns + 1);
    EXPECT_TRUE(battle.GetUnit(UnitTeam::Team2p, EUnitPosition(1))->IsDie());
    EXPECT_EQ(battle.GetUnit(UnitTeam::Team2p, EUnitPosition(2))->currentHP, keepersHP);
    // The current turn counts as used: after 3 turns the battle opens in turn 4 and shows 7 - 3,
    // which is 4 of 8. The number stops at 0.
    EXPECT_THAT(ShownTexts(), Contains(fmt::format("Turns left ({}/8)", std::max(7 - turns, 0))));
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, GivingUpReportsNothingNotEvenAfterANewLogin)
{
    Enter();
    Press("DimentionStartBtn");
    Press("GameStartBtn");
    GiveUp();
    PlayUntil([] { return BMScene::CurrentScene() == EDimentionGapStageSelect; });
    // A new login is where a stored result would be sent again, so the link is cut after giving up
    // to show that there is none.
    servers.CutLinks();
    Pass(10);
    Settle();
    EXPECT_EQ(TakeCountOf("DimensionGapEndReq"), 0);
    EXPECT_EQ(GapRun().DungeonID, Third);
}

TEST_F(DimensionGapTest, AnEndWhoseReplyIsLostCountsOnce)
{
    Enter();
    // Starting the run over puts it at the first stage, so one counted win must lead to 30202.
    Confirm("DimentionResetBtn");
    Fight();
    servers.DelayReplies(1000);
    std::ptrdiff_t ends = 0;
    // TakeCountOf empties the list as it counts, so the sum is kept outside. Play stops once the
    // report is out, while its reply is still held back.
    PlayUntil([&] { return (ends += TakeCountOf("DimensionGapEndReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    // After the new login the report goes out once more. The run still moves on by a single stage,
    // to 30202 and not 30203.
    EXPECT_EQ(TakeCountOf("DimensionGapEndReq"), 1);
    EXPECT_EQ(GapRun().DungeonID, First + 1);
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, ABattleThatOutlastsItsDayLeavesTheNewRunUntouched)
{
    Enter();
    Confirm("DimentionResetBtn");
    Fight();
    // The scene and its battle don't exist while loading, hence the checks before the turn is
    // read. The day may change only once the battle is under way.
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn > 0; });
    Advance(TimeSpan::FromDays(1));
    PlayToResult();
    // The new day has started a run of its own, so the late result must neither move its stage nor
    // write wounds into it.
    EXPECT_EQ(GapRun().DungeonID, First);
    EXPECT_TRUE(GapRun().unitInfo.empty());
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, ATeamScreenLeftOpenOvernightShowsTheNewRun)
{
    Enter();
    Press("DimentionStartBtn");
    // The day passes on the server alone, with the team screen still open. The client learns of it
    // through the new connection.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(1)); });
    Session().ConnectCenterServer();
    Settle();
    EXPECT_EQ(GapRun().DungeonID, First);
    // The open screen itself has to change to the new stage, not just the data behind it.
    EXPECT_EQ(Team()->dungeonData->DungeonID(), First);
    EXPECT_THAT(ShownTexts(), Not(Contains("Fallen")));
}

TEST_F(DimensionGapTest, ALockedPartyTakesNoEditAndTheFallenNeverJoin)
{
    const std::int64_t fallen = FallenHero();
    const std::int32_t score = GapRun().DailyScore;
    Enter();
    Press("DimentionStartBtn");
    // Remembers the fallen hero's place while he still stands there, for the check after the team
    // is opened.
    const auto place = *Team()->CheckContainParty(fallen);
    // Tapping a hero and dragging between places are the two ways to edit, and neither may change
    // a slot while the party is locked.
    Team()->OnClickChangeUnit(fallen);
    SimulatedInput::Drag(At("Front1"), At("Back2"));
    SimulatedInput::Drag(At("Front2"), At("Back1"));
    EXPECT_TRUE(ChangedSlots(Team()->Slots()).empty());
    Press("SaveEquipOn");
    Press("Front1");
    ASSERT_TRUE(IsOpen("PopupboxLoadEquip"_popup)) << "gear is no part of the lock";
    EXPECT_FALSE(IsShown("BtnUnUseTeam"));
    Press("CloseBtn2");
    Press("SaveEquipOff");

    Confirm("TeamSelectEnableBtn");
    // Opening the party for changes costs 50 points of the daily score.
    EXPECT_EQ(GapRun().DailyScore, score - 50);
    // The first call takes the fallen hero out and the second tries to put him back, as does
    // ReplaceUnit by another way. His place must stay empty.
    Team()->OnClickChangeUnit(fallen);
    Team()->OnClickChangeUnit(fallen);
    Team()->ReplaceUnit(NoHeroUID, fallen);
    EXPECT_EQ(place.cell->Value()->UnitUID, NoHeroUID);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);

    // Sends the start directly, past the team screen, to show that the server also refuses a party
    // with a fallen hero.
    GameServer::DimensionGapStartReq({Team()->CreatePartyInfo(PartyType::DimensionGap, EUnitPosition::EBack_3, fallen)}, true);
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
}

TEST_F(DimensionGapTest, WhilePointsArePaidForAnotherTeamTheOldOneDoesNotStart)
{
    Enter();
    Press("DimentionStartBtn");
    // Had the start gone through during the payment, the old party would be in battle. The test
    // must still find the team screen, with the party open for changes.
    PressBeforeTheAnswerTo("TeamSelectEnableBtn", "GameStartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EDimentionGapTeamSelect);
    EXPECT_TRUE(GapRun().IsChangeParty);
}

TEST_F(DimensionGapTest, ARunThatIsBeingResetOpensNoTeamScreenForItsOldStage)
{
    Enter();
    // The reset is still on its way when the start is pressed. A team screen opened then would
    // hold the stage that the reset is about to leave.
    PressBeforeTheAnswerTo("DimentionResetBtn", "DimentionStartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EDimentionGapStageSelect);
    EXPECT_EQ(GapRun().DungeonID, First);
}

TEST_F(DimensionGapTest, WithNobodyLeftStandingTheStartOffersAnotherTeam)
{
    OnServer([] {
        for (const auto& hero : ServersRun().vecUnitInfo)
            hero->HP = 0;
    });
    Enter();
    Press("DimentionStartBtn");
    // With no hero standing, the start button asks for confirmation, and a yes opens the party for
    // changes instead of beginning a battle.
    Confirm("GameStartBtn");
    EXPECT_TRUE(GapRun().IsChangeParty);
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, ALivingHeroCanSwapPlacesWithAFallenOne)
{
    Enter();
    Press("DimentionStartBtn");
    Confirm("TeamSelectEnableBtn");
    // Looks for a slot that doesn't hold the fallen hero, and notes both places before the swap
    // moves them.
    const auto living = FindFirst(Team()->Slots(), [](const auto& slot) { return slot.UnitUID != FallenHero(); });
    const auto [uid, position] = std::pair(living->UnitUID, Team()->CheckContainParty(FallenHero())->position);
    Team()->SwapTeamChange(EUnitPosition(living->SlotIndex), uid, position, FallenHero());
    Press("GameStartBtn");
    PlayToControl();
    // The battle must find the living hero where the fallen one stood.
    EXPECT_EQ(BattleScene()->battle->GetUnit(position)->unitInfo->UID, uid);
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, AutoClearGoesAsFarAsTheWeeksResultAndItsRewardsCanBeClaimed)
{
    Enter();
    Press("Help");
    EXPECT_TRUE(IsOpen("PopupBoxHelpContent"_popup));
    PressBack();
    // Before the stage is cleared, a touch on its mission icon just shows what it will pay.
    TouchMission(3);
    EXPECT_TRUE(IsOpen("PopupboxDimensionGapStageMissionReward"_popup));
    PressBack();
    Press("DimentionAutoBtn");
    Press("OkBtn");
    // Two stages are cleared at once, from 30203 to 30205.
    EXPECT_EQ(GapRun().DungeonID, Third + 2);
    EXPECT_EQ(Scene::Root().FindBelow("UnitRootParent")->Children().size(), 4u);
    Press("DimentionAutoBtn");
    // The popup can still be opened, but nothing is left to clear, so its button is dead.
    EXPECT_FALSE(Scene::Root().FindBelow("OkBtn")->Get<Button>()->IsUsable());
    PressBack();
    // The same touch as before now claims the reward, since the stage has been cleared meanwhile.
    TouchMission(3);
    EXPECT_TRUE(BMUserInfo::GetMission(724)->IsReceived);
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, ANewWeekPaysTheLastDayAndAsksForTheGroupUntilOneIsTaken)
{
    Advance(TimeSpan::FromDays(7));
    EXPECT_TRUE(AnyOf(BMUserInfo::State().PostInfo.Values(),
                      [](const auto& mail) { return mail.post->Subjects.ends_with(std::to_string("world.gap"_text)); }));
    // Leaving without a choice leads back to the menu, and entering again must bring the question
    // back.
    Enter();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);

    Enter();
    Press("OkBtn");
    EXPECT_THAT(ShownTexts(), Contains("Choose a difficulty first."));
    PressBack();
    // Searched inside the popup, because other lists in the scene may have a Content of their own.
    const auto entries = Scene::Root().FindBelow("PopupboxDimensionGapGroupSelect")->FindBelow("Content");
    // The locked entry is tapped first and the easiest last, so the run at 30101 comes from the
    // second tap.
    for (const int entry : {2, 0}) { // the hardest is locked
        SimulatedInput::Tap(entries->Children()[entry]);
        Settle();
    }
    // The first request is refused. Closing that message must leave the choice open, so that the
    // second confirmation can go through.
    RefuseNext("SelectDimensionGapGroupReq");
    Confirm("OkBtn");
    PressBack();
    Confirm("OkBtn");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_EQ(GapRun().DungeonID, 30101);
    // The new week has no result yet to clear up to, so the popup doesn't open.
    Press("DimentionAutoBtn");
    EXPECT_FALSE(IsOpen("PopupboxDimensionGapAuto"_popup));
    ExpectStoreMatchesAccount();
}

TEST_F(DimensionGapTest, ARunAtNoStageOfItsGroupIsTurnedBackWithAMessage)
{
    Enter();
    // Changes the client's copy alone, to a number that is no stage of the group. The team screen
    // has to turn back with a message instead of showing an empty stage.
    BMUserInfo::State().dimensionInfo->DungeonID = 1;
    Press("DimentionStartBtn");
    PlayToPopup("PopupboxConfirm"_popup);
    EXPECT_EQ(BMScene::CurrentScene(), EDimentionGapStageSelect);
}

TEST_F(DimensionGapTest, TheWorldPanelSkipsEmptyPositions)
{
    // Empties the first front place of the party. The three heroes left must move up, so the third
    // line has a name and the fourth is blank.
    BMUserInfo::AddParty(TeamLaunchScene::CreatePartyInfo(PartyType::DimensionGap, EUnitPosition::EFront_1, NoHeroUID), false);
    Go(EMenu);
    Link<SceneObject> panel;
    BMAsset::InstantiateAsObservable("scenes/dimensiongap", "WorldDimensionGapInfoUI")
        .Subscribe(&Owner::Program(), [&](Link<SceneObject> made) { panel = made; });
    // The panel is loaded in the background, so the link is empty until some time has passed.
    Pass(1);
    const auto nameOf = [&](std::string_view line) { return panel->FindBelow(line)->GetBelow<Label>()->Text(); };
    EXPECT_NE(nameOf("Third"), "");
    EXPECT_EQ(nameOf("Fourth"), "");
}

TEST(InstantGoal, EachTypeCountsAndReportsInItsOwnWay)
{
    using enum InstanceGoalType;
    struct Case {
        InstanceGoalType type;
        std::int32_t stored, events, reported;
    };
    // The target is 5 in each case and -1 means nothing stored. OnlyChain1 reports 1 until an
    // event breaks it and 0 after that. CountChain2 adds to what was stored, 2 + 3 = 5, and
    // CountUnitDie counts down, 5 - 2 = 3.
    for (const Case one : {Case{OnlyChain1, -1, 0, 1},
                           {OnlyChain1, -1, 3, 0},
                           {CountChain2, 2, 3, 5},
                           {CountUnitDie, -1, 2, 3},
                           {CountTurn, -1, 2, 8}}) {
        InstantGoal goal({.InstantType = ToInt(one.type), .InstantValue = 5}, one.stored);
        // An event of another type isn't counted, and the reported numbers below show that it left
        // no mark.
        EXPECT_FALSE(goal.Count(CountChain3));
        for (int event = 0; event < one.events; ++event)
            goal.Count(one.type);
        EXPECT_EQ(goal.ReportedCount(), one.reported) << EnumName(one.type);
    }
}

} // namespace
