/*
 * Plays ranked arena battles in the scene against a rival whose moves the computer makes, and
 * checks when the turn's countdown closes control, how a battle ends and how often the account is
 * charged or credited for it. The fixture first writes a started match into the server's state,
 * then reads the standing, and only then enters the scene and plays until control opens. The tests
 * compare later readings of the server with that first one. The last test opens the live arena
 * instead, where an opponent never answers.
 */
#include "battle/core/control_step.h"
#include "battle/units/base_play_unit.h"
#include "data/player/modes/world_arena_info.h"
#include "engine/core/device_clock.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/world_arena.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/examples.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/world_arena.h"
#include "support/mode_test.h"

using namespace Server;

namespace {

// A ranked battle against a neighbour, after ban and pick.
class WorldArenaAgainstTheComputer : public ModeTest {
protected:
    WorldArenaAgainstTheComputer()
    {
        Examples::Of(SceneType::EWorldAIArenaPlay).front().prepare();
        const auto rival = State().worldArenaInfo->matchUserAIInfo->brArenaInfo;
        // The rival shown to the client and the opponent in the server's match must be the same
        // account, so both are set in one step, before the scene is entered.
        OnServer([&] {
            rival->iAccountID = NeighbourIDs().front();
            *Own<WorldArenaMatch>() = {.opponentID = rival->iAccountID, .isRanked = true, .hasStarted = true};
        });
        // Read before the battle begins, so that whatever the battle adds shows as a difference
        // from it.
        before = Standing();
        Go(SceneType::EWorldAIArenaPlay);
        PlayToControl();
        EXPECT_TRUE(IsOpen("PopupboxPush"_popup)) << "the turn's notice bars nothing";
    }

    // Returns a copy made on the server's side, so that `before` keeps its numbers while the
    // record itself changes.
    BRArenaInfo Standing()
    {
        BRArenaInfo standing;
        OnServer([&] { standing = *StandingIn(ArenaKind::WorldArena); });
        return standing;
    }

    static Battle& Fight() { return *BattleScene()->battle; }

    // An empty slot has no playUnit, so that is tested before the unit is asked for its side.
    static std::ptrdiff_t PlacedBlocksOfTheComputer()
    {
        return std::ranges::count_if(Fight().board.PlayChainList(),
                                     [](const auto& slot) { return slot->playUnit && slot->playUnit->IsEnermy(); });
    }

    BRArenaInfo before;
};

} // namespace

TEST_F(WorldArenaAgainstTheComputer, TheCountdownConfirmsForAnIdlePlayerAndOnlyThenTheComputerChooses)
{
    EXPECT_EQ(Fight().board.GetTeamControlChain(UnitTeam::Team2p).size(), 10u);
    // Seven and a half seconds after the label turns to 7 control is still open, and 0.7 later, at
    // 8.2, it is closed. The computer's blocks must appear within that same short span.
    PlayUntil([] { return Scene::Root().FindBelow("Countdown")->GetBelow<Label>()->Text() == "7"; });
    Pass(7.5);
    EXPECT_TRUE(Fight().isControlOpen);
    EXPECT_EQ(PlacedBlocksOfTheComputer(), 0);
    Pass(0.7);
    EXPECT_FALSE(Fight().isControlOpen);
    EXPECT_GT(PlacedBlocksOfTheComputer(), 0);
}

TEST_F(WorldArenaAgainstTheComputer, NeitherAPauseNorTheBackgroundTakesTimeFromTheCountdown)
{
    Press("pauseBtn");
    Pass(20);
    Press("No");
    // The 20 seconds under the pause and these 25 on the device's clock must not count. Only the 5
    // and 10 seconds played afterwards do, and control closes between them.
    DeviceClock::Advance(TimeSpan::FromSeconds(25));
    Pass(5);
    EXPECT_TRUE(Fight().isControlOpen);
    Pass(10);
    EXPECT_FALSE(Fight().isControlOpen);
}

TEST_F(WorldArenaAgainstTheComputer, AfterTenTurnsTheSideWithFewerFallenWinsAndIsCountedOnce)
{
    // Starting from 9 brings the turn limit near: the battle is over when currentTurn reads 11,
    // after the tenth turn.
    Fight().currentTurn = 9;
    for (const auto& unit : Fight().unitScriptList)
        unit->baseAbility[ToInt(EUnitAbilityType::AP)] = 0;
    const auto fallen = Fight().GetTeamUnits(UnitTeam::Team2p).back();
    // All four fields are set together, so that neither pair still says that the unit lives.
    fallen->currentHP = fallen->calcHP = 0;
    fallen->isCalcDie = fallen->isRealDie = true;
    const auto hero = Fight().GetTeamUnits(UnitTeam::Team1p).front();
    const auto passives = hero->passives.size();

    // The links are cut at the first end request only. `cuts` is counted down just when the name
    // matches, because && stops before it for other calls. The win count below must still rise by
    // exactly one.
    servers.gate = [&, cuts = 1](const CallInfo& call) mutable {
        if (call.name == std::string_view("EndWorldArenaReq") && cuts-- > 0)
            servers.CutLinks();
        return std::nullopt;
    };
    SkipRestOfBattle(Fight());
    PlayToResult();
    EXPECT_EQ(std::pair(Fight().currentTurn, Fight().dungeonClear), std::pair(11, DungeonClear::Won));
    EXPECT_EQ(hero->passives.size(), passives + 1);
    EXPECT_EQ(Standing().iWinCount, before.iWinCount + 1);
    EXPECT_GT(Standing().iMatchPoint, before.iMatchPoint);
    EXPECT_GT(Standing().tmUpdateTime, before.tmUpdateTime) << "the day's first win";

    // A client's grade that differs by one from the server's makes the way back lead through the
    // tier popup.
    State().worldArenaInfo->userArenaInfo->iGrade = Standing().iGrade + 1;
    PressBack();
    PlayToPopup("PopupboxWorldArenaTierUp"_popup);
    Pass(2);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldAIArenaPlay) << "he sees the new tier first";
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() != SceneType::EWorldAIArenaPlay; });
    ExpectStoreMatchesAccount();
}

TEST_F(WorldArenaAgainstTheComputer, GivingUpLosesAndTheFifthMatchEndsThePlacement)
{
    // Four wins and no loss make four placement matches, so the loss by giving up is the fifth and
    // clears isTestExam.
    OnServer([] {
        StandingIn(ArenaKind::WorldArena)->isTestExam = true;
        StandingIn(ArenaKind::WorldArena)->TestExamWin = 4;
        StandingIn(ArenaKind::WorldArena)->TestExamLose = 0;
    });
    GiveUp();
    PlayToResult();
    EXPECT_EQ(Standing().iLoseCount, before.iLoseCount + 1);
    EXPECT_EQ(std::pair(Standing().TestExamLose, Standing().isTestExam), std::pair(1, false));
}

TEST_F(WorldArenaAgainstTheComputer, ABattleThatWasClosedIsLostOnce)
{
    RestartBoth();
    // The second visit expects the same count as the first: once the abandoned match is booked as
    // a loss, joining again must not book it anew.
    for (int visit = 0; visit < 2; ++visit) {
        GameServer::JoinWorldArenaReq();
        Settle();
        EXPECT_EQ(Standing().iLoseCount, before.iLoseCount + 1);
    }
}

TEST_F(WorldArenaAgainstTheComputer, ARefusedEndLeadsToTheHub)
{
    // With the end refused no result can be shown, so a confirmation comes up and closing it leads
    // to the menu.
    RefuseNext("EndWorldArenaReq");
    GiveUp();
    PlayToPopup("PopupboxConfirm"_popup);
    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() == SceneType::EMenu; });
}

using WorldArenaAgainstASilentPlayer = ModeTest;

// No server tells that he is gone.
TEST_F(WorldArenaAgainstASilentPlayer, HisHeroesAreSoonPlayedForHim)
{
    Examples::Of(SceneType::EWorldArenaPlay).front().prepare();
    Go(SceneType::EWorldArenaPlay);
    PlayToControl();
    Battle& battle = *BattleScene()->battle;
    OnClickStartBtn(battle);
    // Time is taken from the player's own confirmation. The first attack of the battle must be the
    // opponent's and come 42 to 48 seconds later.
    const Micros confirmed = Clock::RealTime();
    Pass(1);
    EXPECT_TRUE(IsShown("countDown")) << "he is still choosing";
    PlayUntil([&] { return bool(battle.lastAttacker); });
    EXPECT_FALSE(IsShown("countDown"));
    EXPECT_TRUE(battle.lastAttacker->IsEnermy());
    EXPECT_NEAR(ToSeconds(Clock::RealTime() - confirmed), 45, 3);
}
