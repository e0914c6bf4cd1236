/*
 * Plays the tutorial of a new account from its first battle to the hub by following the tutorial
 * pointer. Play and PlayToStep both advance the game and call Follow until a condition holds: Play
 * runs to the hub or through a number of moves, PlayToStep halts at a named step without carrying
 * it out. The tests then disturb the course with stray input, restarts, refusals, cut links,
 * skipping or a lost battle. Most of them end in ExpectFirstTeam, since these ways must lead to
 * the same four heroes.
 */
#include "battle/core/battle_end.h"
#include "battle/scene/panel/play_chain2.h"
#include "battle/scene/panel/play_control_pannel2.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/screen.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"
#include "support/mode_test.h"
#include "support/pointer_follower.h"

using namespace PointerFollower;

namespace {

// A new account's first minutes, in which the player does only what the pointer shows. Stories and notices in between he closes.
class FirstSteps : public ModeTest {
protected:
    FirstSteps() : ModeTest(std::nullopt)
    {
        // Tutorials are switched on before the sign-in, and the manager is built before the menu
        // loads. Enter is separate because a restart has to be followed by the same two steps.
        servers.PlayTutorials();
        SignIn(PlayerKind::New);
        Enter();
    }

    static void Enter()
    {
        Build(R"({"template": "common:TutorialManager"})");
        BMScene::LoadScene(SceneType::EMenu);
    }

    // Up to the hub, or for so many moves.
    void Play(int moves = 1000, const std::function<void()>& disturb = [] {})
    {
        // Follow reports the moves it made, and these are taken off the allowance. Play(2)
        // therefore stops once two are reported, perhaps in the middle of a lesson. Running out of
        // moves is no failure here, so callers check the outcome themselves.
        PlayUntil([&] {
            disturb();
            moves -= Follow();
            return IsFreeInHub() || moves <= 0;
        });
    }

    void PlayToStep(std::string_view name)
    {
        PlayUntil([&] {
            // A step counts as reached only when its pointer also has targets, because callers go
            // on to use them. Otherwise the comma expression follows the pointer and yields false,
            // which keeps the wait going.
            const auto pointer = Pointer();
            return (pointer && pointer->Object()->name == name && !pointer->Targets().empty()) || (Follow(), false);
        });
    }

    void ExpectFirstTeam()
    {
        EXPECT_EQ(BMUserInfo::GetUnitList().size(), 4);
        EXPECT_EQ(BMUserInfo::GetPartyUnitInfo(ContentsType::Dungeon).size(), 4);
        EXPECT_FALSE(BMTutorial::CheckOpenTutorial());
        ExpectStoreMatchesAccount();
    }
};

TEST_F(FirstSteps, ThePointerLeadsThroughTheFirstBattleToATeamAndTheHub)
{
    PlayToStep("Won");
    Play();
    EXPECT_TRUE(BMContents::CheckDungeonClear(1));
    ExpectFirstTeam();
}

TEST_F(FirstSteps, StrayTouchesAndTheBackKeyBreakNoStep)
{
    // The touches come before Follow in each round, so the right move has to work straight after
    // the wrong ones. The moves made by this inner Follow are not taken off Play's allowance.
    Play(1000, [] {
        SimulatedInput::PressKey(Key::Escape);
        for (const Vec2 corner : {Vec2{5, 5}, {640, 700}, {1275, 300}})
            SimulatedInput::Tap(corner);
        Follow();
    });
    EXPECT_TRUE(BMContents::CheckDungeonClear(1));
    ExpectFirstTeam();
}

TEST_F(FirstSteps, WhoeverIsKilledGoesOnAtTheNextStart)
{
    // The counts add up, as each run goes on where the last was broken off: after 2 moves, then 9
    // more, then 25 more.
    for (const int moves : {2, 9, 25, 3, 4}) {
        Play(moves);
        RestartBoth();
        Enter();
    }
    Play();
    ExpectFirstTeam();
}

TEST_F(FirstSteps, ARefusedRequestIsMadeAgain)
{
    // Both requests are refused once, so the second attempt can succeed.
    for (const char* request : {"DungeonStartReq", "TutorialRoguelikeSettingReq"})
        RefuseNext(request);
    Play(1000, [] {
        // Nothing points there any more.
        if (!Pointer())
            SimulatedInput::TapNamed("GameStartBtn");
    });
    EXPECT_TRUE(BMContents::CheckDungeonClear(1));
    ExpectFirstTeam();
}

TEST_F(FirstSteps, AfterCutLinksThePlayerStillComesToHisTeam)
{
    int frames = 0;
    Play(1000, [&] {
        // The links are cut at the 50th check, the 100th and so on, wherever the player happens to
        // be. The restart below then lets him finish whatever the cuts left open.
        if (++frames % 50 == 0)
            servers.CutLinks();
        if (!Pointer())
            SimulatedInput::TapNamed("GameStartBtn");
    });
    RestartBoth();
    Enter();
    Play();
    ExpectFirstTeam();
}

TEST_F(FirstSteps, TheChosenLeaderAwaitsThePlayerInTheHub)
{
    constexpr std::int32_t Osmund = 6;
    PlayToStep("Take");
    EXPECT_EQ(BMSound::Instance()->LastBackground(), "main5") << "a battle's music ends with it, also before a lesson";
    Press("LevelSelectBtn");
    Press("LevelCompleteBtn");
    PlayUntil([] { return IsFreeInHub(); });
    EXPECT_TRUE(BMUserInfo::GetUnitInfoFromID(Osmund));
    EXPECT_EQ(BMUserInfo::State().ProfileID, Osmund);
    EXPECT_GT(BMUserInfo::GetResourceValue(ResourceType::Profile, Osmund), 0);
    ExpectFirstTeam();
}

TEST_F(FirstSteps, WhoHasTakenATeamLooksAtNoOther)
{
    PlayToStep("Take");
    Press("LevelSelectBtn");
    // The reply takes 3 and only 1 passes, so the choice is still unanswered when the cancel
    // button is tried. TapNamed returns false if the button cannot be tapped.
    servers.DelayReplies(3);
    SimulatedInput::TapNamed("LevelCompleteBtn");
    Pass(1);
    EXPECT_FALSE(SimulatedInput::TapNamed("LevelCancleBtn"));
}

TEST_F(FirstSteps, WhoeverSkipsGetsTheSame)
{
    PlayToStep("Fuse");
    Press("SkipAll");
    Press("Buttons/Skip");
    PlayUntil([] { return IsFreeInHub(); });
    ExpectFirstTeam();
}

TEST_F(FirstSteps, TheBattleTakesOnlyTheMoveThatIsTaught)
{
    PlayToStep("Fuse");
    const auto scene = BattleScene();
    const auto blocks = [&] { return scene->battle->board.GetTeamControlChain(UnitTeam::Team1p); };
    Pass(0.5); // the blocks close up
    // The first target is the block to move, the second the place it belongs. They are read once
    // and used again for the right move, which works because the wrong ones leave the step as it
    // was.
    const auto targets = Pointer()->Targets();
    const Vec2 from = SimulatedInput::CenterOf(targets[0]);
    const ChainBar before = blocks();

    SimulatedInput::Tap(from);
    SimulatedInput::Drag(from, from + Screen::FromCanvas({0, 100}));
    Pass(0.5);
    EXPECT_EQ(blocks(), before) << "neither places the block";
    EXPECT_FALSE(SimulatedInput::TapNamed("BtnTurnAction"));
    EXPECT_EQ(scene->battle->useMana, 0);
    SimulatedInput::Drag(from, SimulatedInput::CenterOf(targets[1]));
    Pass(0.5);
    EXPECT_EQ(Pointer()->Object()->name, "Fused");
    EXPECT_EQ(scene->battle->useMana, 0) << "the taught fusion is not the player's";
}

TEST_F(FirstSteps, ALostBattleIsFoughtAgain)
{
    PlayToStep("Finish");
    ::GiveUp(*BattleScene()->battle);
    PlayToResult();
    Press("CloseBtn");
    // A defeat leads back to the first step, not to the one where the battle was lost, and the
    // tutorial stays uncleared until the battle is won.
    PlayUntil([] { return bool(Pointer()); });
    EXPECT_EQ(Pointer()->Object()->name, "Welcome");
    EXPECT_FALSE(BMUserInfo::CheckClearTutorial(1));
    Play();
    EXPECT_TRUE(BMContents::CheckDungeonClear(1));
    ExpectFirstTeam();
}

TEST_F(FirstSteps, WhereASpecialSkillIsTaughtEveryBlockIsOne)
{
    PlayToStep("Finish");
    // First() puts this handler ahead of the other subscribers, so the lesson is announced before
    // they react to the new turn.
    const Link<Battle> battle = BattleScene()->battle.get();
    // As after a change of wave, the lesson begins between dealing and the player's turn.
    battle->OnNextTurn.First().Subscribe(&lifetime, [] {
        const auto lesson = Ref<TutorialEvent>::Make();
        lesson->tutorialEventType = TutorialEventType::WaitExSkillBlock;
        BMTutorial::SendEvent(lesson);
    });
    SimulatedInput::TapNamed("BtnTurnAction");
    // Waiting for control to close before waiting for it to open keeps the loop from checking the
    // same turn twice.
    PlayUntil([&] { return !battle->isControlOpen; });
    for (int turn = 0; turn < 2; ++turn) {
        PlayUntil([&] { return battle->isControlOpen; });
        for (const auto& block : battle->board.GetTeamControlChain(UnitTeam::Team1p))
            EXPECT_EQ(block->currentChainSkill, SkillSlot::ChainSkill);
        SimulatedInput::TapNamed("BtnTurnAction");
        PlayUntil([&] { return !battle->isControlOpen; });
    }
}

} // namespace
