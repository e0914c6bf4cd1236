/*
 * Drives the game guide by its buttons and looks at what is shown: which of the two story movies
 * is open, and which page the book is on. The guide is built straight from its template on an
 * empty canvas, with no game around it. Pages are told apart by their texts alone.
 */
#include "engine/scene/template.h"
#include "engine/ui/input/simulated_input.h"
#include "support/widget_test.h"

namespace {

class GameGuide : public WidgetTest {
protected:
    GameGuide()
    {
        guide = TakeAsset<Template>("res:start_up/GameGuide")->Instantiate(InterfaceTest::OnCanvas(R"({"at": "fill"})"));
        guide->Show(true);
        Frames(2);
    }

    static void Press(std::string_view name)
    {
        EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
        // The wait comes after the tap and is shorter than a page's fade, so two presses in a row
        // meet a fade still under way.
        Pass(0.4);
    }
    // The number of the movie that is seen, or 0.
    int Movie() const
    {
        for (const int number : {1, 2})
            if (guide->FindBelow(fmt::format("mediaPlayerStory{}", number))->IsShown())
                return number;
        return 0;
    }
    std::string Page() const { return TextsOf(guide->FindBelow("Book")); }

    Link<SceneObject> guide;
};

TEST_F(GameGuide, OneMoviePlaysAtATime)
{
    EXPECT_EQ(Movie(), 1);
    // While the first movie is open, the second button has no effect; it works once the first is
    // closed.
    Press("Story2");
    EXPECT_EQ(Movie(), 1);
    Press("Close");
    EXPECT_EQ(Movie(), 0);
    Press("Story2");
    EXPECT_EQ(Movie(), 2);
    SimulatedInput::PressKey(Key::Escape);
    Frames(2);
    EXPECT_EQ(Movie(), 0);
}

TEST_F(GameGuide, PagesTurnRoundAndRound)
{
    Press("HowToPlay");
    const std::string first = Page();
    Press("Right");
    EXPECT_EQ(Page(), first) << "while the guide opens";
    Pass(1);
    // Left from the first page leads to the last, and Right from there back to the first.
    Press("Left");
    Pass(1.2);
    const std::string last = Page();
    EXPECT_NE(last, first);
    Press("Right");
    Pass(1.2);
    EXPECT_EQ(Page(), first);

    Press("Right");
    Press("Left");
    Pass(1.2);
    EXPECT_EQ(Page(), first) << "turned back while it still faded";
    Press("Right");
    Press("HowToPlay");
    Pass(1.2);
    EXPECT_EQ(Page(), first) << "opened anew while it still faded";
}

} // namespace
