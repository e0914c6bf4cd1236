#include "content/rows/tutorial_rows.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/tutorials.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_item.h"
#include "support/game_test.h"
#include "support/trace.h"

namespace {

using enum TutorialEventType;

class TutorialsTest : public GameTest {
protected:
    TutorialsTest() : GameTest(PlayerKind::New)
    {
        Build(R"({"template": "common:TutorialManager"})");
        BMTutorial::OnDispatchEvent().Subscribe(&lifetime,
                                                [this](const Ref<TutorialEvent>& event) { trace(event->tutorialEventType); });
    }

    static void SetTutorials(std::string_view tutorials, std::string_view skipFlags)
    {
        LayTable(TutorialTables, "tutorialList", tutorials);
        LayTable(TutorialTables, "tutorialSkipFlag", skipFlags);
        RunAlways(Tutorials::Load());
    }

    // A tutorial scene with these steps.
    static Link<SceneObject> Play(const std::string& steps)
    {
        const auto scene = Build(R"({"TutorialCommonScene": {"sequence": "Steps"}, "+Steps": {"at": "fill", )" + steps + "}}");
        Pass(0.1);
        return scene;
    }

    Trace trace;
};

TEST_F(TutorialsTest, TheFirstThatIsReachedBecomesDueAndNeedlessOnesBeforeItCountAsFinished)
{
    SetTutorials(R"([{"tutorialID": 1, "dungeonClear": 99}, {"tutorialID": 2}, {"tutorialID": 3, "preTutorialID": 2},
                     {"tutorialID": 4}])",
                 R"([{"tutorialID": 2, "skipFlag": 5, "value1": 1000}, {"tutorialID": 2, "skipFlag": 1, "value1": 987654},
                     {"tutorialID": 3, "skipFlag": 0, "value1": 99}, {"tutorialID": 9, "skipFlag": 0}])");
    EXPECT_TRUE(BMTutorial::CheckOpenTutorial());
    EXPECT_EQ(BMTutorial::playTutorialID(), 3) << "the hero that the second would show is not owned";
    EXPECT_TRUE(BMUserInfo::CheckClearTutorial(2));
    EXPECT_FALSE(BMTutorial::CheckTutorialClearDungeon(99)) << "it has not been cleared";

    BMTutorial::SaveTutorial(3);
    EXPECT_TRUE(BMTutorial::CheckOpenTutorial());
    EXPECT_EQ(BMTutorial::playTutorialID(), 4);
}

TEST_F(TutorialsTest, AStepTypesItsTextAndEndsByATouchByItselfOrByWhoeverWaits)
{
    const auto scene = Play(R"(
        "+First": {"at": "fill", "TutorialItem": {"text": "Text", "skipBtn": "Next", "autoComplete": false, "endSave": true,
                                    "completeEvent": [{"tutorialEventType": "WaitNextWave"}]},
                   "+Text": {"template": "Text", "at": "0,200 600x40", "Label": {"text": "Twenty characters..."}},
                   "+Next": {"template": "Button"}},
        "+Second": {"TutorialItem": {"autoCompleteTime": 2}},
        "+Third": {"TutorialItem": {"autoComplete": false, "startEvent": [{"tutorialEventType": "WaitStartActionBtn"}]}}
    )");
    const auto isShown = [&](std::string_view step) { return BMTutorial::Canvas()->FindBelow(step)->IsShown(); };
    AwaitedStep awaited;
    BMTutorial::OnDispatchEvent().Subscribe(&lifetime, [&](const Ref<TutorialEvent>& event) { awaited.Await(*event); });

    EXPECT_TRUE(SimulatedInput::TapNamed("Next")) << "too soon after the step began";
    Pass(0.4);
    SimulatedInput::TapNamed("Next");
    Pass(0.4);
    EXPECT_TRUE(isShown("First")) << "the first touch only shows the whole text";
    SimulatedInput::TapNamed("Next");
    Pass(0.1);
    EXPECT_FALSE(isShown("First"));
    EXPECT_EQ(trace.Take(), "WaitNextWave SaveTutorialServer");

    Pass(1.8);
    EXPECT_TRUE(isShown("Second"));
    Pass(0.3);
    EXPECT_TRUE(isShown("Third"));
    EXPECT_FALSE(awaited.Complete(WaitNextWave));
    EXPECT_TRUE(awaited.Complete(WaitStartActionBtn));
    Pass(0.1);
    EXPECT_FALSE(isShown("Third"));

    scene->Destroy();
    EXPECT_FALSE(BMTutorial::common());
    EXPECT_FALSE(BMTutorial::Canvas()->FindBelow("Steps"));
}

} // namespace
