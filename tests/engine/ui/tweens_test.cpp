#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"
#include "support/interface_test.h"

namespace {

class TweensTest : public InterfaceTest {
protected:
    Link<SceneObject> object = OnCanvas(R"({"at": "10,20", "rotation": 350, "Label": {}})");
    Transform& transform = object->transform;
};

TEST_F(TweensTest, AxesMoveSideBySideAndAWholeMoveTakesThemOver)
{
    Tweens::MoveX(object, 110, 1).SetEase(Ease::Linear);
    Tweens::MoveY(object, 0, 1, Tweens::Space::World).SetEase(Ease::Linear);
    Frames();
    Pass(0.5);
    EXPECT_NEAR(transform.AnchoredPosition().x, 61, 1.1);
    EXPECT_NEAR(transform.WorldPosition().y, 186, 4.1);
    Tweens::MoveAnchored(object, {1, 2}, 0.1);
    Pass(1);
    EXPECT_EQ(transform.AnchoredPosition(), (Vec2{1, 2}));
}

TEST_F(TweensTest, RotationsGoTheShortWayOrTheFullAngle)
{
    Tweens::Rotate(object, {0, 0, 10}, 1).SetEase(Ease::Linear).JumpTo(0.25);
    EXPECT_NEAR(transform.WorldRotation().z, 355, 0.01);
    Pass(1);
    const Tween turn = Tweens::RotateBy(object, {0, 0, 720}, 1).SetEase(Ease::Linear);
    turn.JumpTo(0.25);
    EXPECT_NEAR(transform.WorldRotation().z, 190, 0.01);
}

TEST_F(TweensTest, JumpsHopAndLand)
{
    const Tween jump = Tweens::Jump(object, {100, 0, 0}, 30, 2, 1).Relative();
    jump.JumpTo(0.25);
    EXPECT_THAT(transform.AnchoredPosition(), IsNearPoint(Vec2{35, 50}));
    jump.Complete();
    EXPECT_THAT(transform.AnchoredPosition(), IsNearPoint(Vec2{110, 20}));
}

TEST_F(TweensTest, PunchesAndShakesEndAtRestEvenWhenTheyInterruptEachOther)
{
    float least = 1, greatest = 1, farthest = 0;
    for (int frame = 0; frame < 60; ++frame) {
        if (frame == 0 || frame == 3 || frame == 9) {
            Tweens::PunchScale(object, {0.5f, 0.5f, 0}, 0.4, 10, 0);
            Tweens::ShakePosition(object, {.strength = {8, 8, 0}}, 0.4);
        }
        Frames();
        least = std::min(least, transform.LocalScale().x);
        greatest = std::max(greatest, transform.LocalScale().x);
        farthest = std::max(farthest, (transform.AnchoredPosition() - Vec2{10, 20}).Length());
    }
    EXPECT_EQ(least, 1) << "without elasticity it never swings the other way";
    EXPECT_NEAR(greatest, 1.5, 0.03);
    EXPECT_NEAR(farthest, 7.5, 0.6);
    EXPECT_EQ(transform.LocalScale(), (Vec3{1, 1, 1}));
    EXPECT_EQ(transform.AnchoredPosition(), (Vec2{10, 20}));
}

TEST_F(TweensTest, TypingCutsNoTag)
{
    const auto label = object->Get<Label>();
    const Tween typing = Tweens::Type(label, "a<b>가나</b>d", 1).SetEase(Ease::Linear);
    typing.JumpTo(0.5);
    EXPECT_EQ(label->Text(), "a<b>가");
    typing.Complete();
    EXPECT_EQ(label->Text(), "a<b>가나</b>d");
}

TEST_F(TweensTest, AnAnimationRestartsFromItsStartValues)
{
    const auto panel = OnCanvas(R"({"at": "5,0", "CanvasGroup": {},
        "TweenAnimation": {"to": [100, 0], "relative": true, "duration": 0.2, "onComplete": [["Glow", "Play"]]},
        "+Glow": {
            "TweenAnimation": {"kind": "Fade", "target": "..", "to": 0.25, "from": true, "duration": 0.2,
                "autoplay": false}}})");
    const auto slide = panel->Get<TweenAnimation>();
    const auto group = panel->Get<CanvasGroup>();
    const auto completions = Record(slide->OnComplete());
    Pass(0.1);
    EXPECT_EQ(group->Alpha(), 0.25f);
    Pass(0.5);
    EXPECT_EQ(group->Alpha(), 1);
    slide->Restart();
    Pass(0.5);
    EXPECT_EQ(panel->transform.AnchoredPosition().x, 105);

    Tweens::MoveX(panel, 300, 0.1);
    Pass(0.2);
    slide->Rewind();
    Pass(0.5);
    EXPECT_EQ(panel->transform.AnchoredPosition().x, 5);
    slide->SetLoops(2);
    slide->SetLoopType(LoopType::ThereAndBack);
    slide->Play();
    Pass(0.2);
    EXPECT_GT(panel->transform.AnchoredPosition().x, 100);
    Pass(0.3);
    EXPECT_EQ(panel->transform.AnchoredPosition().x, 5);
    EXPECT_EQ(completions->size(), 3u);
}

} // namespace
