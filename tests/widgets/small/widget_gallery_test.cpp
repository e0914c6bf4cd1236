/*
 * A gallery of small widgets is placed for each test and worked with simulated input, while game
 * time is moved on by hand. Timing is checked by measured waits or positions, with a tolerance for
 * the frame in which something happens. Widgets on the controls page are reached by pressing its
 * tab first. The last test sets values outside the usual range directly and expects a sensible
 * display.
 */
#include "content/rows/content_rows.h"
#include "data/player/br_local_data.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/pagers/tiny_navigation_ui.h"
#include "framework/popups/bm_popup_box.h"
#include "support/sample_player.h"
#include "support/widget_test.h"
#include "widgets/small/button_long_press_progress.h"
#include "widgets/small/grade_border_image.h"
#include "widgets/small/grade_text.h"
#include "widgets/small/localinformation_story.h"
#include "widgets/small/radial_progress_bar.h"

using testing::DoubleNear;
using testing::ElementsAre;

namespace {

class WidgetGallery : public WidgetTest {
protected:
    // The player is added before the gallery is placed, so that its widgets find an account from
    // their first frame on.
    WidgetGallery()
    {
        SampleWorld::AddPlayer();
        gallery = Place("gallery", "WidgetGallery");
        Frames();
    }

    static void Tap(std::string_view name)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
        Pass(0.4);
    }

    Link<SceneObject> Named(std::string_view name) const { return gallery->FindBelow(name); }

    Link<SceneObject> gallery;
};

TEST_F(WidgetGallery, EveryButtonCanBePressedWithoutAnErrorLine)
{
    // The order matters: ControlsTab has to come before Hold and Highlighted, which are on its
    // page.
    for (const char* name : {"Cell",        "Empty",           "Fill",      "NextPage", "PreviousPage", "FloorUp",  "FloorDown",
                             "ControlsTab", "RestartRecharge", "Countdown", "Hold",     "Highlighted",  "Start",    "NextGrade",
                             "Chapter2",    "MotionTab",       "Play",      "Rewind",   "ResetSheet",   "NextGroup"}) {
        Tap(name);
        // A popup opened by one press could cover the next button.
        BMPopupBox::CloseAllPopupBox();
        Frames();
    }
    EXPECT_THAT(Named("Backdrop")->transform.Size(), IsNearPoint(Vec2{1280, 720}));

    // The sparkle must move to wherever a tap lands and start playing there.
    SimulatedInput::Tap(Vec2{300, 680});
    Frames();
    EXPECT_THAT(SimulatedInput::CenterOf(Named("Sparkle")), IsNearPoint(Vec2{300, 680}));
    EXPECT_TRUE(Named("Sparkle")->Get<ParticleSystem>()->IsPlaying());
}

TEST_F(WidgetGallery, AnEmptyListsTextCountsOneToThreeDots)
{
    Tap("Empty");
    // The text takes a step each second; the fourth entry checks that three dots are followed by
    // one again.
    for (const char* dots : {".", "..", "...", "."}) {
        EXPECT_EQ(TextsOf(Named("Nothing")), std::string("Nothing here yet") + dots);
        Pass(1);
    }
}

TEST_F(WidgetGallery, HoldingFiresEverFasterAndLettingGoBeginsAnew)
{
    Tap("ControlsTab");
    const auto hold = Named("Hold")->Get<ButtonLongPressProgress>();
    hold->timer = 1;
    std::vector<double> waits;
    Micros last = 0;
    // Each entry is the time since the previous firing, and the first is measured from the moment
    // holdFor begins.
    hold->OnLongPress().Subscribe(&lifetime, [&] {
        waits.push_back(ToSeconds(Clock::GameTime() - last));
        last = Clock::GameTime();
    });
    const auto holdFor = [&](double seconds, Vec2 slide) {
        // A frame passes between two holds, so that the release of the last one is handled before
        // the pointer goes down again.
        Frames();
        waits.clear();
        last = Clock::GameTime();
        const Vec2 center = SimulatedInput::CenterOf(hold->Object());
        SimulatedInput::Down(center);
        SimulatedInput::Move(center + slide);
        Pass(seconds);
        SimulatedInput::Up(center + slide);
    };

    // The first wait is the timer's 1 second, the next 0.9. At 0.1 less each time, 0.3 would be
    // reached after 5.2 seconds, so 7 seconds also show that the wait gets no shorter than that.
    holdFor(7, {});
    EXPECT_NEAR(waits.at(1), 0.9, 0.03);
    EXPECT_NEAR(waits.back(), 0.3, 0.03);
    // After a release the waits start over: one firing at 1 second, and the next would be due only
    // at 1.9.
    holdFor(1.5, {});
    EXPECT_THAT(waits, ElementsAre(DoubleNear(1, 0.03)));
    // The pointer slides off the button right after the press, which must keep it from firing at
    // all.
    holdFor(1.5, {0, 200});
    EXPECT_TRUE(waits.empty());
}

TEST_F(WidgetGallery, ALabelIsHighlightedUnderThePointerAndWhileItsButtonIsUnusable)
{
    Tap("ControlsTab");
    const auto button = Named("Highlighted");
    // A frame has to pass before the color is read, since the label follows the input with the
    // next update.
    const auto isHighlighted = [&] {
        Frames();
        return button->GetBelow<Label>()->GetColor() != Color::White();
    };
    SimulatedInput::Down(SimulatedInput::CenterOf(button));
    EXPECT_TRUE(isHighlighted());
    // The pointer is still down but no longer on the button. With it away, the highlight expected
    // after SetUsable can come only from the unusable state.
    SimulatedInput::Move({1, 1});
    EXPECT_FALSE(isHighlighted());
    button->Get<Button>()->SetUsable(false);
    EXPECT_TRUE(isHighlighted());
}

TEST_F(WidgetGallery, OnlyATextThatIsTooLongRunsAndItsCopyTakesItsPlace)
{
    Tap("ControlsTab");
    const auto label = Named("Long")->Find("Label");
    // A long text rests before it runs: after 1.5 seconds it has not moved.
    Pass(1.5);
    EXPECT_EQ(label->transform.AnchoredPosition().x, 0);
    // Label and copy have different parents, so they are compared by their bounds on the screen.
    const float start = Screen::Bounds(label->transform).x;
    Pass(8.06);
    // The copy, the label's first child, has now reached the place where the label began. About
    // two seconds later the label itself is back there.
    EXPECT_NEAR(Screen::Bounds(label->Children().at(0)->transform).x, start, 5);
    Pass(2.1);
    EXPECT_NEAR(Screen::Bounds(label->transform).x, start, 5) << "the second pass begins";
    EXPECT_EQ(TextsOf(Named("Short")), "A short text stays");
}

TEST_F(WidgetGallery, ValuesOutOfRangeAreHarmless)
{
    Tap("ControlsTab");
    const auto ring = Named("Ring")->Get<RadialProgressBar>();
    // 150 is capped at 100% and counts as done, and -5 is raised to 0%. 99.9 is cut to 99%, so the
    // ring does not claim to be full too early.
    for (const auto& [amount, texts] : {std::pair(150.0f, "100%|Done"), {-5, "0%"}, {99.9f, "99%"}}) {
        ring->SetAmount(amount);
        EXPECT_EQ(TextsOf(ring->Object()), texts);
    }

    const auto grade = gallery->GetBelow<GradeText>();
    const auto border = gallery->GetBelow<GradeBorderImage>();
    const auto sprite = border->targetImage->GetSprite();
    grade->levelCount = 2;
    // Grade_10 has no letter, so only the count +2 is left. Material and border must then stay as
    // they were with Grade_4.
    for (const auto& [value, text] : {std::pair(EGrade::Grade_4, "A+2"), {EGrade::Grade_10, "+2"}}) {
        grade->grade = border->grade = value;
        grade->UpdateUI();
        border->UpdateUI();
        EXPECT_EQ(grade->text->Text(), text);
        EXPECT_EQ(grade->text->GetMaterial(), BRLocalData::GradeA());
        EXPECT_EQ(border->targetImage->GetSprite(), sprite);
    }

    // For an open value this far out the story hides itself.
    Named("Story")->Get<LocalinformationStory>()->SetStoryName({.storyOpenValue = 987'654});
    EXPECT_FALSE(Named("Story")->IsOn());

    const auto dots = Place("common", "TinyNavigationUI")->Get<TinyNavigationUI>();
    dots->Init(3);
    // Three dots have the positions 0 to 2, so 3 is just past the last.
    dots->UpdateUI(3);
    EXPECT_EQ(dots->content->GetAllBelow<Image>(SceneObject::Search::ShownOnly).size(), 3u) << "three dots, none of them lit";

    // Only one sprite is given to the button, and its image must still show one.
    const auto start = InterfaceTest::OnCanvas(R"({"Image": {}, "Button": {}, "StartButtonUI": {"btnImage": ["tab"]}})");
    EXPECT_TRUE(start->Get<Image>()->GetSprite());
}

} // namespace
