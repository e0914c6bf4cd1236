#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/input/pointer_events.h"
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/tweens.h"
#include "support/interface_test.h"

namespace {

using namespace SimulatedInput;

// A list 200 high with content 1000 high, on the first page of a pager.
class ScrollAreaTest : public InterfaceTest {
protected:
    float Scrolled() const { return list->ContentPosition().y; }

    static void Swipe(float stepUp, int frames)
    {
        Vec2 point{640, 360};
        Down(point);
        for (int i = 0; i < frames; ++i) {
            Move(point += {0, stepUp});
            Frames();
        }
        Up(point);
    }

    Link<ScrollArea> pager = OnCanvas(R"({"at": "200x200",
        "ScrollArea": {"content": "Pages", "horizontal": true, "vertical": false},
        "+Pages": {"at": "left 600x200",
            "+List": {"at": "left 200x200", "ScrollArea": {"content": "Rows", "thumb": "Thumb"},
                "+Rows": {"at": "fill-top 0x1000", "Button": {}},
                "+Thumb": {"at": "fill"}}}})")
                                 ->Get<ScrollArea>();
    Link<ScrollArea> list = pager->Object()->FindBelow("List")->Get<ScrollArea>();
};

TEST_F(ScrollAreaTest, ADragGoesToTheAreaOfItsDirectionAndPressesNothing)
{
    const auto presses = Record(list->content->Get<Button>()->EveryPress());
    const auto heard = Record(PointerEvents::Of(list->Object())->DragEnds());
    Drag({640, 300}, {650, 420});
    EXPECT_THAT(list->ContentPosition(), IsNearPoint(Vec2{0, 120}));
    Drag({700, 360}, {620, 370});
    EXPECT_THAT(pager->ContentPosition(), IsNearPoint(Vec2{-80, 0}));
    EXPECT_NEAR(Scrolled(), 120, 0.01);
    EXPECT_EQ(heard->size(), 1u);
    EXPECT_TRUE(presses->empty());
}

TEST_F(ScrollAreaTest, AFlickGlidesOnUntilATouchOrAnEndStopsIt)
{
    Clock::SetTimeScale(0);
    Swipe(15, 6);
    Pass(0.2);
    EXPECT_GT(Scrolled(), 180);
    Down({640, 360});
    const float caught = Scrolled();
    Pass(0.2);
    EXPECT_EQ(Scrolled(), caught);
    Up({640, 360});

    Swipe(60, 6);
    Pass(2);
    EXPECT_EQ(Scrolled(), 800);
    EXPECT_EQ(list->Velocity(), Vec2{});

    Swipe(20, 5);
    EXPECT_NEAR(Scrolled(), 840, 0.01) << "it gives way beyond its end";
    Pass(1);
    EXPECT_EQ(Scrolled(), 800);
}

TEST_F(ScrollAreaTest, AHandTakesOverFromAScrollUnderWay)
{
    Tweens::Scroll(list, {0, 800}, 1);
    Pass(0.2);
    const float before = Scrolled();
    Drag({640, 360}, {640, 300});
    Pass(1);
    EXPECT_LT(Scrolled(), before);
}

TEST_F(ScrollAreaTest, CodeAndWheelKeepTheContentWithinItsEnds)
{
    const auto thumb = list->thumb;
    EXPECT_EQ(list->NormalizedPosition().y, 1);
    Wheel({640, 360}, {0, -2});
    EXPECT_EQ(Scrolled(), 160);
    Tweens::Scroll(list, {0, 5000}, 0.2);
    Pass(0.3);
    EXPECT_EQ(Scrolled(), 800);
    EXPECT_THAT(BoundsOf(thumb), IsNearRect(Rect{540, 260, 200, 40}));
    list->SetVerticalPosition(0.25f);
    EXPECT_EQ(Scrolled(), 600);

    list->content->transform.SetLocalScale(0.5f);
    Frames();
    EXPECT_EQ(Scrolled(), 300);
    list->content->transform.SetHeight(100);
    Frames();
    EXPECT_EQ(Scrolled(), 0) << "short content hangs from the top";
    EXPECT_FALSE(thumb->IsShown());
}

TEST_F(ScrollAreaTest, RowsThatGoAboveDontMoveWhatAFingerHolds)
{
    Down({640, 360});
    Move({640, 460});
    list->ShiftContent({0, -40});
    Move({640, 450});
    EXPECT_NEAR(Scrolled(), 50, 0.01);
    Up({640, 450});
}

} // namespace
