#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/progression.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"
#include "support/mode_test.h"

namespace {

// A new account's first minutes, in which the player does only what the pointer shows.
class FirstSteps : public ModeTest {
protected:
    FirstSteps() : ModeTest(std::nullopt) { Begin(); }

    void Begin()
    {
        servers.playsTutorials = true;
        SignIn(PlayerKind::New);
        Build(R"({"template": "common:TutorialManager"})");
        BMScene::LoadScene(SceneType::EMenu);
    }

    static Link<TutorialPointer> Pointer()
    {
        const auto steps = BMTutorial::common();
        const auto step = steps && !BMScene::isMoveScene() ? steps->currentTutorialStep : nullptr;
        return step && step->IsShown() && !step->IsComplete() ? step->Object()->Get<TutorialPointer>() : nullptr;
    }

    // Answers whether there was anything to do.
    static bool Follow(const Link<TutorialPointer>& pointer)
    {
        if (!pointer)
            return false;
        if (pointer->IsCovered())
            return SimulatedInput::TapNamed("ConfirmBtn") || SimulatedInput::TapNamed("Confirm") ||
                   SimulatedInput::TapNamed("CloseBtn");
        const auto targets = pointer->Targets();
        if (targets.size() > 1)
            SimulatedInput::Drag(SimulatedInput::CenterOf(targets[0]), SimulatedInput::CenterOf(targets[1]));
        else if (!targets.empty())
            SimulatedInput::Tap(SimulatedInput::CenterOf(targets[0]));
        else if (pointer->touch)
            SimulatedInput::Tap(SimulatedInput::CenterOf(pointer->touch));
        else
            return false;
        return true;
    }

    static bool IsInHub()
    {
        return BMScene::CurrentScene() == SceneType::EMenu && !BMTutorial::IsPlaying() && !BMScene::isMoveScene();
    }

    // Up to the hub, or for so many moves.
    void Play(int moves = 1000)
    {
        PlayUntil([&] {
            moves -= Follow(Pointer());
            return IsInHub() || moves <= 0;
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
    Play();
    EXPECT_TRUE(BMContents::CheckDungeonClear(1));
    ExpectFirstTeam();
}

} // namespace
