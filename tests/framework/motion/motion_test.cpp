/*
 * Checks moving parts by letting a set time pass and reading where an object has got to. Most of
 * it rests on Slide, whose even pace makes the place at any moment easy to work out: 100 in half a
 * second is 20 in each tenth. The checks allow some leeway in mid-movement and ask for exact
 * values at rest.
 */
#include "engine/ui/input/simulated_input.h"
#include "framework/motion/rect_transform_dragable.h"
#include "framework/motion/tween_groups.h"
#include "support/interface_test.h"

namespace {

class Motion : public InterfaceTest {
protected:
    // From 0 to 100 in half a second.
    static constexpr std::string_view Slide =
        R"("TweenAnimation": {"kind": "Move", "to": [100, 0], "duration": 0.5, "ease": "Linear", "autoplay": false})";

    static float XOf(Link<SceneObject> object) { return object->transform.AnchoredPosition().x; }
};

TEST_F(Motion, GroupsPlayFromTheStartAndSkipWhatIsGone)
{
    // The three braces around the 0 are an escaped pair and the placeholder, so each child becomes
    // an object with Slide as its member.
    const auto root = OnCanvas(fmt::format(R"({{"TweenAnimationExtensions": {{"ani": ["Gone", "A"]}},
        "TweenAnimationExtensionsLinker": {{"extensions": ["."]}}, "TweenAnimationExtensions2": {{"ani": ["Gone", "B"]}},
        "+Gone": {{{0}}},
        "+A": {{{0}}},
        "+B": {{{0}}}}})",
                                           Slide));
    // Destroyed after the groups were built with it as their first entry, so they must step over
    // it to reach the next.
    root->Find("Gone")->Destroy();
    const auto check = [](auto group, Link<SceneObject> moved) {
        group->AllPlay();
        Pass(1);
        EXPECT_EQ(XOf(moved), 100);
        // Played again from its end. After 0.1 of 0.5 seconds it must be near 20, which shows that
        // it began at 0 again.
        group->AllPlay();
        Pass(0.1);
        EXPECT_NEAR(XOf(moved), 20, 5);
        group->AllRewind();
        Pass(0.1);
        EXPECT_EQ(XOf(moved), 0);
    };
    check(root->Get<TweenAnimationExtensionsLinker>(), root->Find("A"));
    check(root->Get<TweenAnimationExtensions2>(), root->Find("B"));
}

TEST_F(Motion, RepeatersRestartAtTheirIntervalWhileShown)
{
    for (const auto& [kind, restingPlace] : {std::pair("", 100), {"Yoyo", 0}, {"Incremental", 100}}) {
        const auto object =
            OnCanvas(fmt::format(R"({{"TweenAnimationExtensions{}Repeater": {{"repeatTime": 2}}, {}}})", kind, Slide));
        Pass(1.5);
        // At 1.5 seconds the slide is over. Yoyo has gone there and back in one second, so it
        // rests at 0.
        EXPECT_EQ(XOf(object), restingPlace) << kind;
        // That makes 2.26 seconds, 0.26 after the restart at 2, so the slide is about halfway.
        Pass(0.76);
        EXPECT_NEAR(XOf(object), 50, 10) << kind;
        object->Show(false);
        Pass(2);
        // At 4.26 seconds a repeater still at work would be halfway again. Hidden, it must rest
        // where a finished slide does.
        EXPECT_EQ(XOf(object), restingPlace) << kind;
    }
}

TEST_F(Motion, TurningWaitsForItsDelayAndJumpingComesBackWithItsObject)
{
    const auto turning = OnCanvas(R"({"RotateObject": {"RotateOffset": [0, 0, 1], "m_delay": 2}})");
    const auto jumping = OnCanvas(R"({"RectTransformJumpAnimation": {"pos": [0, 0, 0]}})");
    // Just short of the delay of 2 seconds.
    Pass(1.9);
    EXPECT_EQ(turning->transform.LocalRotation().z, 0);
    EXPECT_EQ(jumping->transform.AnchoredPosition().y, 0);

    jumping->Show(false);
    jumping->Show(true);
    Pass(0.18);
    EXPECT_NEAR(jumping->transform.AnchoredPosition().y, 20, 2);
    Pass(3.7);
    EXPECT_NEAR(jumping->transform.AnchoredPosition().y, 20, 2);
    EXPECT_GT(turning->transform.LocalRotation().z, 1);
}

TEST_F(Motion, AHandleResizesWithinItsLimitsAndGlidesBack)
{
    const auto sheet = OnCanvas(R"({"at": "600x400", "Image": {"catchesTouches": true},
        "RectTransformDragable": {"targetTransform": ".", "minPos": [200, 300], "maxPos": [800, 600]}})");
    const auto handle = sheet->Get<RectTransformDragable>();
    const auto ends = Record(handle->OnEndDragAsObservable());
    // Goes 300 across and 150 down, beyond both limits: the width stops at 800 and the height at
    // 300. The offset is the first size less the present one, so -200 and 100.
    SimulatedInput::Drag({640, 360}, {940, 210});
    EXPECT_THAT(handle->GetOriginOffset(), IsNearPoint(Vec2{600 - 800, 400 - 300}));
    EXPECT_EQ(ends->size(), 1u);
    handle->Reset();
    Pass(0.6);
    EXPECT_THAT(sheet->transform.Size(), IsNearPoint(Vec2{600, 400}));
}

} // namespace
