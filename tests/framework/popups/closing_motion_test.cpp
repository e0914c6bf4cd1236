#include "engine/platform/window.h"
#include "engine/ui/input/simulated_input.h"
#include "support/screens_test.h"

namespace {

class ClosingMotion : public ScreensTest {
protected:
    void SetUp() override { ASSERT_TRUE(Window::Open({.offscreen = true})); }
    ~ClosingMotion() override { Window::Close(); }

    // Of the button for yes, beside its text.
    static int ButtonBlue() { return Window::ReadFrame().At(700, 455).b; }
};

TEST_F(ClosingMotion, OnlyAPictureOfAClosedPopupFadesAndItLeavesNothingBehind)
{
    Clock::SetTimeScale(0);
    const auto uid = Ask("a");
    Frames(2);
    const int open = ButtonBlue();

    BMPopupBox::ClosePopupBox(uid);
    Frames(4);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_FALSE(SimulatedInput::TapNamed("Yes"));
    EXPECT_THAT(ButtonBlue(), testing::AllOf(testing::Gt(0), testing::Lt(open)));

    Frames(4);
    EXPECT_EQ(ButtonBlue(), 0);
    EXPECT_FALSE(Scene::Root().FindBelow("ClosingPopup"));
    EXPECT_EQ(trace.Take(), "a:dismissed");
}

TEST_F(ClosingMotion, APopupBelowTheDimmingDoesNotFlashUpAboveIt)
{
    const auto lower = Ask("lower");
    Ask("upper");
    Frames();
    BMPopupBox::ClosePopupBox(lower);
    Frames();
    EXPECT_FALSE(Scene::Root().FindBelow("ClosingPopup"));
}

} // namespace
