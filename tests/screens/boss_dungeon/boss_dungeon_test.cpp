/*
 * Plays boss dungeons from the choice of a floor to the result against the sample server, as
 * single battles, series, fast repeats and background runs. OpenFloor, OpenTeam and
 * BeginFastRepeat build on one another, each going one screen further, and a test then plays on
 * until a condition or popup is met. The fixture notes the tickets at the start, so costs are
 * checked as multiples of the fare. Refused, delayed and lost replies check that nothing is paid
 * twice or left running.
 */
#include "base/enums/modes/party_type.h"
#include "base/records/dungeons/br_adventure_info.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/core/battle_mode.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_list.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/boss_dungeons.h"
#include "support/mode_test.h"
#include "widgets/dungeons/boss_skill_info_ui.h"
#include "widgets/heroes/skill_desc_ui.h"
#include "widgets/team/party_editor.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

constexpr std::int32_t Fare = 3;

std::int64_t Tickets()
{
    return BMUserInfo::GetResourceValue(ResourceType::TotalDungeonTicket);
}

// Empty when no run is under way, which the tests use to see that it has ended.
Ref<BRAdventureInfo> BackgroundRun()
{
    return BMUserInfo::GetAdventurePlayByMode(ContentsType::BossDungeon);
}

class BossDungeon : public ModeTest {
protected:
    // The veteran comes with a run already under way; tests that start one of their own have to
    // remove it first.
    void DropTheVeteransRun()
    {
        Arrange([] { BMUserInfo::State().vecAdventureInfo.clear(); });
    }

    void OpenFloor(std::int32_t dungeonID)
    {
        // Enters through the world scene, so that going back from the selection leads there.
        Go(SceneType::EWorldScene);
        Go(Ref<SABossDungeon>::Make(dungeonID));
    }

    void OpenTeam(std::int32_t dungeonID)
    {
        OpenFloor(dungeonID);
        Press("StartBtn");
    }

    // Returns right after Yes is tapped; the caller plays on to the popup it expects.
    void BeginFastRepeat(std::int32_t dungeonID)
    {
        OpenTeam(dungeonID);
        Press("FastRepeatBtn");
        SimulatedInput::TapNamed("Yes");
    }

    // The time scale holds for the whole game, so a fast repeat that ends in whatever way has to
    // set it back to 1.
    void ExpectToBeBackAtTheSelection()
    {
        EXPECT_EQ(BMScene::CurrentScene(), SceneType::EBossDungeonStageSelect);
        EXPECT_FALSE(BMUserInfo::State().dungeonRepeatFastPlayInfo->IsRepeat());
        EXPECT_EQ(Clock::TimeScale(), 1);
    }

    // Read when the fixture is built, before the body of the test can spend anything.
    const std::int64_t ticketsBefore = Tickets();
};

TEST_F(BossDungeon, TheVeteranCollectsARunAndWinsTheNextFloor)
{
    Go(SceneType::EWorldScene);
    Press("BossDungeonBtn");
    Press("Group0");
    // The first press on Group0 shows the finished background run. Once it is collected, the
    // second leads to the floors, where its two wins count as 2/3.
    EXPECT_THAT(ShownTexts(), Contains("Battles won: 2"));
    Press("OkBtn");
    Press("Group0");
    EXPECT_THAT(ShownTexts(), Contains("2/3 taken"));

    Press("UpStageBtn");
    Press("StartBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup)) << "the fifth floor is out of reach";
    PressBack();
    // One step down leads back to the fourth floor, the highest that can be started.
    for (const auto* button : {"DownStageBtn", "StartBtn", "AutoOff", "GameStartBtn"})
        Press(button);
    // The reward box appears during the battle, before the result popup.
    PlayUntil([] { return bool(Scene::Root().FindBelow("bossdungeonRewardBox")); });
    EXPECT_FALSE(IsOpen("PopupboxDungeonResult"_popup));
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Daily rewards"));
    EXPECT_TRUE(BMContents::CheckDungeonClear(25004));
    EXPECT_EQ(Tickets(), ticketsBefore - Fare);
    OnServer([] { EXPECT_EQ(Server::Own<Server::BestBossWins>()->wins.at(0)->floor, 4); });

    // Goes back through the popups until the battle scene is left; the check for a failure keeps
    // it from looping forever when a press has no effect.
    while (BMScene::CurrentScene() == SceneType::EBossDungeonPlay && !HasFailure())
        PressBack();
    EXPECT_THAT(ShownTexts(), Contains("3/3 taken"));
    ExpectStoreMatchesAccount();

    // The daily rewards start again with the new day, from 3/3 to 0/3.
    Advance(TimeSpan::FromDays(1));
    OpenFloor(25004);
    EXPECT_THAT(ShownTexts(), Contains("0/3 taken"));
    PressBack();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldScene);
}

TEST_F(BossDungeon, AFastRepeatIsOfferedOnlyDuringItsEvent)
{
    BMEvent::vecEventInfo().clear();
    OpenTeam(25001);
    EXPECT_FALSE(IsShown("FastRepeatBtn"));
}

TEST_F(BossDungeon, ASmallerPartyEmptiesTheOtherSlotsAndGivingUpClearsNothing)
{
    // A floor opens once the one before it is cleared, so 25203 is counted to reach 25204.
    Arrange([] { Server::Count(CollectionType::DungeonClearCount, 25203); });
    OpenTeam(25204);
    std::vector<std::int32_t> positions;
    for (const auto& slot : Scene::Root().GetBelow<PartyEditor>()->Slots())
        positions.push_back(slot->SlotIndex);
    // This floor offers two slots only, and the party saved at the start must hold no more than
    // these two.
    EXPECT_THAT(positions, ElementsAre(ToInt(EUnitPosition::EFront_1), ToInt(EUnitPosition::EBack_1)));

    Press("GameStartBtn");
    GiveUp();
    PlayToResult();
    EXPECT_EQ(BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::BossDungeon3)).size(), 2u);
    EXPECT_FALSE(BMContents::CheckDungeonClear(25204));
    EXPECT_FALSE(IsOpen("PopupboxGetReward"_popup));
    PressBack();
    ExpectToBeBackAtTheSelection();
    ExpectStoreMatchesAccount();
}

TEST_F(BossDungeon, AStartWhoseReplyIsLostCostsNothing)
{
    OpenTeam(25003);
    servers.DelayReplies(1000);
    SimulatedInput::TapNamed("GameStartBtn");
    Pass(1);
    // The links are cut before the delay is lifted, so that the reply held back stays lost.
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    Refresh();
    // The start is not sent a second time after the reconnection, and the fare has not been kept.
    EXPECT_EQ(TakeCountOf("StartBossDungeonReq"), 1);
    EXPECT_EQ(Tickets(), ticketsBefore);
    ExpectStoreMatchesAccount();
}

TEST_F(BossDungeon, SixHeroesFightWithTwelveBlocks)
{
    Arrange([] { Server::Count(CollectionType::DungeonClearCount, 25006); });
    OpenTeam(25007);
    const auto team = Scene::Root().GetBelow<PartyEditor>();
    for (const auto& hero : BMUserInfo::GetUnitList())
        if (!team->CheckContainParty(hero->UID) && FindBy(team->Slots(), &BRPartyInfo::UnitUID, -1))
            team->OnChangeUnit(hero->UID);
    Press("AutoOff");
    Press("GameStartBtn");
    // The scene and its battle come into being only after the press, so both are tested before the
    // turn is read.
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn > 0; });
    EXPECT_EQ(BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p).size(), 6u);
    EXPECT_EQ(BattleScene()->battle->mode->ControlChainMaxCount(UnitTeam::Team1p), 12);
    PlayToResult();
    // The server has taken the result of a battle with six heroes without complaint.
    EXPECT_EQ(TakeRefusal(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(BossDungeon, ASeriesPaysEachBattleOnceThoughAReplyIsLost)
{
    OpenTeam(25001);
    // The two presses on PlusBtn ask for two battles, and so two end requests follow.
    for (const auto* button : {"RepeatBtn", "PlusBtn", "PlusBtn", "OkBtn"})
        Press(button);
    PlayToPopup("PopupboxDungeonRepeatResult"_popup);
    EXPECT_EQ(TakeCountOf("EndBossDungeonReq"), 2);

    OpenTeam(25001);
    Press("GameStartBtn");
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->hasEnded; });
    servers.DelayReplies(1000);
    // TakeCountOf takes the requests it counts, so the lambda keeps the hit in a variable of its
    // own; a later call would find none.
    PlayUntil([this, ended = false]() mutable { return ended |= TakeCountOf("EndBossDungeonReq") > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    // Two battles of the series and the single one make 3 × 3 = 9 tickets. The battle whose reply
    // was lost is paid and counted once.
    EXPECT_EQ(Tickets(), ticketsBefore - 3 * Fare);
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::BossDungeonGroupIDCount, 0), 3);
    ExpectStoreMatchesAccount();
}

TEST_F(BossDungeon, AFastRepeatLeadsToABackgroundRunWhichCanBeStopped)
{
    DropTheVeteransRun();
    BeginFastRepeat(25001);
    PlayToPopup("PopupboxBackGroundRepeatSet"_popup);
    // The battle fought in advance is only a trial: it reports no end and costs no ticket.
    EXPECT_EQ(TakeCountOf("EndBossDungeonReq"), 0);
    EXPECT_EQ(Tickets(), ticketsBefore);
    PressBack();
    for (const auto* button : {"PlusBtn", "PlusBtn", "PlusBtn", "OkBtn"})
        Press(button);
    ExpectToBeBackAtTheSelection();
    // The whole run is paid when it is set up: three battles at 3 tickets each.
    EXPECT_EQ(Tickets(), ticketsBefore - 3 * Fare);
    EXPECT_THAT(ShownTexts(), Contains("Fighting on floor 1"));
    EXPECT_FALSE(Named("Group1")->Get<Button>()->IsUsable()) << "the team is away";
    Press("Group0");
    EXPECT_THAT(ShownTexts(), Contains("Battles: 0/3"));
    PressBack();

    Advance(TimeSpan::FromSeconds(BackgroundRun()->OnePlayTimeSec));
    Press("Group0");
    EXPECT_THAT(ShownTexts(), Contains("Battles: 1/3"));
    Press("RepeatStopBtn");
    // One of three battles is over, so the fare of the other two comes back: 2 × 3 = 6.
    EXPECT_THAT(ShownTexts(), Contains("Keys returned: 6"));
    EXPECT_FALSE(BackgroundRun());
    ExpectStoreMatchesAccount();
    PressBack();
    // The team is home again, so the group that was closed during the run can be entered.
    Press("Group1");
    EXPECT_TRUE(IsShown("StartBtn"));
    PressBack();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldScene);
}

TEST_F(BossDungeon, AFastRepeatStopsOnceTooFewWinsAreLeft)
{
    Arrange([] {
        for (const std::int32_t floor : {25007, 25008})
            Server::Count(CollectionType::DungeonClearCount, floor);
    });
    BeginFastRepeat(25008);
    PlayToPopup("PopupboxConfirm"_popup);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(34153)));
    // It has given up after three plays with chainCount still at 0, and so never asks the server
    // to work out a background run.
    EXPECT_EQ(BMUserInfo::State().dungeonRepeatFastPlayInfo->playCount, 3);
    EXPECT_EQ(BMUserInfo::State().dungeonRepeatFastPlayInfo->chainCount, 0);
    PressBack();
    ExpectToBeBackAtTheSelection();
    EXPECT_THAT(TakeRequests(), Not(Contains("DungeonAdventureCalcReq")));
}

TEST_F(BossDungeon, AFastRepeatOutlivesARefusedSaveAndEndsOnACancelOrARefusedTime)
{
    DropTheVeteransRun();
    // The party is saved before the fast repeat begins. After the refusal the team screen must
    // still be usable, as the same button is pressed again.
    RefuseNext("ChangePartyReq");
    BeginFastRepeat(25001);
    Settle();
    PressBack();
    Press("FastRepeatBtn");
    SimulatedInput::TapNamed("Yes");
    // Tries on each call until the button exists, and then remembers the hit, so that it is tapped
    // only once.
    PlayUntil([isTapped = false]() mutable { return isTapped = isTapped || SimulatedInput::TapNamed("SkipBattleCancleBtn"); });
    PlayToPopup("PopupboxConfirm"_popup);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(34151)));
    ExpectToBeBackAtTheSelection();

    // The second half lets the trial battles finish and has the server refuse the request that
    // follows them.
    RefuseNext("DungeonAdventureCalcReq");
    BeginFastRepeat(25001);
    PlayToPopup("PopupboxConfirm"_popup);
    // One or two messages may be open; the limit of two keeps the loop from running on if a press
    // closes none.
    for (int message = 0; message < 2 && IsOpen("PopupboxConfirm"_popup); ++message)
        PressBack();
    ExpectToBeBackAtTheSelection();
    // The scene's argument names no floor any more, so the player is back at the selection without
    // one chosen.
    EXPECT_EQ(BMScene::OwnArg<SABossDungeon>()->floorID, -1);
}

TEST_F(BossDungeon, TheSkillPanelFollowsTheFloor)
{
    OpenFloor(25002);
    const auto skills = Scene::Root().GetBelow<BossSkillInfoUI>();
    EXPECT_FALSE(skills->passiveSkillIcon->IsShown());
    Press("SkillDescBtn");
    EXPECT_THAT(ShownTexts(), Contains("Inferno"));

    Press("UpStageBtn");
    // Changing the floor closes the description left open, which belonged to the floor before.
    EXPECT_FALSE(skills->skillDescObj->IsOn());
    EXPECT_TRUE(skills->passiveSkillIcon->IsShown());

    skills->Init(1);
    EXPECT_FALSE(skills->skillIcon1->IsShown()) << "the first stage has no boss";
}

} // namespace
