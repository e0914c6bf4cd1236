/*
 * Plays tutorials with real steps, simulated touches and passing time. The first tests lay tables
 * to see which tutorial becomes due, then run a sequence whose steps end in different ways. The
 * later ones put a step over a screen with buttons and check which of them a touch still reaches,
 * also when a popup opens or the scene changes. Scenes are built from JSON text, and tests find
 * their objects by the names given there. Waits matter throughout, since touches that come too
 * early are ignored or refused.
 */
#include "content/rows/tutorial_rows.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/tutorials.h"
#include "engine/platform/window.h"
#include "engine/scene/scene.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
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
        // Each dispatched event leaves its type in the trace, so a test can check both which
        // events came and in what order.
        BMTutorial::OnDispatchEvent().Subscribe(&lifetime,
                                                [this](const Ref<TutorialEvent>& event) { trace(event->tutorialEventType); });
    }

    static void SetTutorials(std::string_view tutorials, std::string_view skipFlags)
    {
        // Both tables must lie ready before Load runs, since that is what reads them.
        LayTable(TutorialTables, "tutorialList", tutorials);
        LayTable(TutorialTables, "tutorialSkipFlag", skipFlags);
        RunAlways(Tutorials::Load());
    }

    // A tutorial scene with these steps.
    static Link<SceneObject> Play(const std::string& steps)
    {
        // "sequence" names the object that holds the steps, so it must match "+Steps". The
        // caller's text is pasted in as further members of that object and must therefore be a
        // list of "+Name" entries without outer braces.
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
    // Tutorial 1 waits for dungeon 99, which is not cleared. Tutorial 2 is needless by its skip
    // flags and counts as finished, which fulfils the preTutorialID of 3. So 3 is due, ahead of 4,
    // which has no conditions but comes later. The skip row for 9 has no tutorial and does no
    // harm.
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
    // Each step ends in its own way: First by touches on its skipBtn, Second by its time of 2
    // seconds, and Third only when the awaited event is completed.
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

    // The tap does reach the button, hence true, but the step does not count it. Otherwise the tap
    // after the next wait would already end the step.
    EXPECT_TRUE(SimulatedInput::TapNamed("Next")) << "too soon after the step began";
    Pass(0.4);
    SimulatedInput::TapNamed("Next");
    Pass(0.4);
    EXPECT_TRUE(isShown("First")) << "the first touch only shows the whole text";
    SimulatedInput::TapNamed("Next");
    Pass(0.1);
    EXPECT_FALSE(isShown("First"));
    // The step's own completeEvent goes out before the save that endSave asks for.
    EXPECT_EQ(trace.Take(), "WaitNextWave SaveTutorialServer");

    // Second began within the last 0.1 seconds, so after 1.8 more it has run for 1.9 at most.
    // Another 0.3 takes it past its 2 seconds.
    Pass(1.8);
    EXPECT_TRUE(isShown("Second"));
    Pass(0.3);
    EXPECT_TRUE(isShown("Third"));
    // WaitNextWave was dispatched when First ended, but Third has since announced
    // WaitStartActionBtn. Completing any other type must leave the step standing.
    EXPECT_FALSE(awaited.Complete(WaitNextWave));
    EXPECT_TRUE(awaited.Complete(WaitStartActionBtn));
    Pass(0.1);
    EXPECT_FALSE(isShown("Third"));

    scene->Destroy();
    EXPECT_FALSE(BMTutorial::common());
    EXPECT_FALSE(BMTutorial::Canvas()->FindBelow("Steps"));
}

class TutorialPointers : public TutorialsTest {
protected:
    // A screen with two buttons, and a step that points at them.
    Link<SceneObject> PointAt(const std::string& controls, const std::string& more = "")
    {
        // The buttons lie in opposite corners, so that a touch on one cannot fall into the opening
        // left for the other.
        Build(R"({"Canvas": {}, "+Here": {"template": "Button", "at": "bottom-left 100,100"},
                  "+There": {"template": "Button", "at": "top-right -100,-100"}})");
        // The controls are pasted in as raw JSON, so a caller can add further pointer fields after
        // the array, as the first test does with "endsByPress".
        Play(R"("+Step": {"template": "common:TutorialTask", "TutorialPointer": {"controls": )" + controls + more + "}}");
        Pass(0.4);
        return BMTutorial::Canvas()->FindBelow("Step");
    }

    static Vec2 CenterOf(const Link<SceneObject>& step, std::string_view part)
    {
        return SimulatedInput::CenterOf(step->Find(part));
    }
};

TEST_F(TutorialPointers, OnlyTheControlCanBeTouchedInEveryShapeOfScreen)
{
    const auto step = PointAt(R"(["Here"], "endsByPress": true)");
    // These are the ratios 16:9, 4:3 and 21:9. The window changes while the step is showing, so
    // ring, arrow and words have to follow the control and not just start in the right place.
    for (const auto& [width, height] : {std::pair(1280, 720), {1024, 768}, {1680, 720}}) {
        Window::SetSize(width, height);
        Pass(0.1);
        const Vec2 control = SimulatedInput::CenterOf(Scene::Root().FindBelow("Here"));
        EXPECT_LT((CenterOf(step, "Ring") - control).Length(), 1) << width;
        EXPECT_GT(CenterOf(step, "Words").y, CenterOf(step, "Arrow").y) << "they stand above it, with the arrow between";
        EXPECT_FALSE(SimulatedInput::TapNamed("There"));
    }
    // The refused taps on "There" must not have ended the step. With "endsByPress" it is the press
    // on the control itself that does.
    EXPECT_FALSE(step->Get<TutorialItem>()->IsComplete());
    EXPECT_TRUE(SimulatedInput::TapNamed("Here"));
    EXPECT_TRUE(step->Get<TutorialItem>()->IsComplete());
}

TEST_F(TutorialPointers, ADragLeavesBothItsEndsOpen)
{
    // Two controls describe a drag from one to the other, so both must stay within reach.
    PointAt(R"(["Here", "There"])");
    EXPECT_TRUE(SimulatedInput::TapNamed("Here") && SimulatedInput::TapNamed("There"));
}

TEST_F(TutorialPointers, AGuideIsRememberedOnceItHasBeenSeenOrSkipped)
{
    constexpr std::int32_t IdleChestGuide = 1001;
    Build(R"({"Canvas": {}, "+IdleChest": {"template": "Panel"}})");
    const auto open = [] {
        // Forgetting the finished tutorials lets the guide open a second time. Its "Exit" cannot
        // be tapped half a second after opening, but can be after three more.
        BMUserInfo::State().vecTutorial.clear();
        BMTutorial::ShowTutorial("GuideIdleChest");
        Pass(0.5);
        EXPECT_FALSE(SimulatedInput::TapNamed("Exit"));
    };
    open();
    // The guide takes four touches to its end, each followed by a wait so that the next one is not
    // too early.
    for (int touch = 0; touch < 4; ++touch) {
        EXPECT_TRUE(SimulatedInput::TapNamed("Touch"));
        Pass(0.4);
    }
    EXPECT_TRUE(BMUserInfo::CheckClearTutorial(IdleChestGuide));
    EXPECT_FALSE(BMTutorial::Canvas()->FindBelow("GuideIdleChest"));

    open();
    Pass(3);
    EXPECT_TRUE(SimulatedInput::TapNamed("Exit"));
    Pass(0.4);
    EXPECT_TRUE(SimulatedInput::TapNamed("Buttons/GoOn"));
    Pass(0.4);
    // Going on after "Exit" must not record the guide. Only "Skip" does so, with the same effect
    // as seeing it through.
    EXPECT_FALSE(BMUserInfo::CheckClearTutorial(IdleChestGuide));
    EXPECT_TRUE(SimulatedInput::TapNamed("Exit"));
    Pass(0.4);
    EXPECT_TRUE(SimulatedInput::TapNamed("Buttons/Skip"));
    Pass(0.4);
    EXPECT_TRUE(BMUserInfo::CheckClearTutorial(IdleChestGuide));
    EXPECT_FALSE(BMTutorial::Canvas()->FindBelow("GuideIdleChest"));
}

TEST_F(TutorialPointers, AGuideEndsWithItsScreenUnlessItWaitsForADeedElsewhere)
{
    constexpr std::string_view Steps = R"("+Steps": {"+Step": {"TutorialItem": {"autoComplete": false}}})";
    for (const auto& [flag, next, stays] :
         {std::tuple("TUTORIAL_PLAY_COMPLETE", SceneType::EUnitList, false), {"DUNGEON_CLEAR", SceneType::EInventory, true}}) {
        // The doubled braces are for fmt, which turns them into single ones. Steps needs none,
        // because it goes in as an argument.
        const std::string fields = fmt::format(R"("PopupBoxTutorial": {{"clearFlag": "{}", "sequence": "Steps"}})", flag);
        const auto guide = Build(fmt::format("{{{}, {}}}", fields, Steps));
        // Under the tutorial canvas the guide does not vanish merely because its old scene does,
        // so its clearFlag decides whether it stays.
        guide->SetParent(BMTutorial::Canvas());
        Pass(0.1);
        Go(next);
        // The link turns false once its object is destroyed, which is how the test sees that the
        // guide has ended.
        EXPECT_EQ(bool(guide), stays) << flag;
    }
}

TEST_F(TutorialPointers, APopupThatComesMeanwhileIsAnsweredFirst)
{
    PointAt(R"(["Here"])");
    BMPopupBox::ShowMessage("The mail has come.");
    Pass(0.5);
    EXPECT_FALSE(SimulatedInput::TapNamed("Here"));
    EXPECT_TRUE(SimulatedInput::TapNamed("Confirm")) << "the shade gives way";
    Pass(0.5);
    EXPECT_TRUE(SimulatedInput::TapNamed("Here"));
    // Once the popup is answered the shade must be back in place, not just lifted for good.
    EXPECT_FALSE(SimulatedInput::TapNamed("There"));
}

TEST_F(TutorialPointers, TheQuestionWhetherToSkipIsAnsweredFirstAlsoIfItOpensAsTheStepBegins)
{
    // Here the question is open before the step begins, so the step's shade must not cover what
    // was there first.
    BMPopupBox::ShowPopupBox("PopupboxTutorialSkip"_popup);
    PointAt(R"(["Here"])");
    EXPECT_TRUE(SimulatedInput::TapNamed("Buttons/GoOn"));
    Pass(0.5);
    EXPECT_TRUE(SimulatedInput::TapNamed("Here"));
}

} // namespace
