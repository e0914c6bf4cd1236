#include "framework/pagers/scroll_snap_rect.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/input/simulated_input.h"
#include "support/interface_test.h"

using testing::ElementsAre;

namespace {

class Pagers : public InterfaceTest {
protected:
    // Four pages, 600 units apart, in a pager that is 600 wide; below it the dots.
    void MakePager()
    {
        root = OnCanvas(R"({
            "+Pager": {"at": "600x300", "ScrollArea": {"content": "Pages", "horizontal": true, "vertical": false},
                "HorizontalScrollSnapRect": {},
                "+Pages": {"at": "fill-left", "RowLayout": {}, "Fitter": {"width": true},
                    "+": {"at": "600x300", "HorizontalScrollSnapFocusItem": {"snapScript": "Pager"}}}},
            "+Dots": {
                "HorizontalScrollSnapRectNavigation": {"snapRect": "Pager", "originNavigationIcon": "Dot", "offColor": "#000000"},
                "+Dot": {"Image": {}}}})");
        pager = root->GetBelow<ScrollSnapRect>();
        pages = root->Find("Pager/Pages");
        for (int more = 0; more < 3; ++more)
            pages->Children().front()->Copy(pages);
    }

    // The content follows the pointer by `way`; a first move before that makes the touch a drag.
    static void Drag(Vec2 way, double seconds)
    {
        const Vec2 start = Vec2{640, 360} + way * (20 / way.Length());
        SimulatedInput::Down({640, 360});
        SimulatedInput::Move(start);
        Pass(seconds);
        SimulatedInput::Move(start + way);
        Frames();
        SimulatedInput::Up(start + way);
        Pass(1);
    }

    std::string Dots() const
    {
        std::string dots;
        for (const auto& dot : root->Find("Dots")->GetAllBelow<Image>(SceneObject::Search::ShownOnly))
            dots += dot->GetColor() == Color::White() ? '*' : '.';
        return dots;
    }

    Link<SceneObject> root, pages;
    Link<ScrollSnapRect> pager;
};

TEST_F(Pagers, AFlickTurnsOnePageAndAnyOtherDragSettlesOnTheNearest)
{
    MakePager();
    const struct {
        float way;
        double seconds;
        int page;
    } cases[] = {{-150, 0.2, 2}, {150, 0.2, 0}, {-150, 0.4, 1}, {-80, 0.2, 1}, {-350, 0.4, 2}, {-950, 0.2, 3}};
    for (const auto& [way, seconds, page] : cases) {
        pager->Init(1);
        Frames(3);
        Drag({way, 0}, seconds);
        EXPECT_EQ(pager->currentPage.Value(), page) << way << " in " << seconds;
        EXPECT_EQ(pages->transform.AnchoredPosition().x, -600 * page) << way << " in " << seconds;
    }

    pager->dragLock = true;
    Drag({350, 0}, 0.2);
    EXPECT_EQ(pager->currentPage.Value(), 3);
}

TEST_F(Pagers, DotsAndFocusFollowThePageWhichStaysWithinThePages)
{
    MakePager();
    const auto focused = Record(pager->OnFocusObject().Select([](Link<SceneObject> page) { return page->SiblingIndex(); }));
    pager->SetPage(2); // before the set-up has measured anything
    Pass(0.3);
    EXPECT_EQ(Dots(), "..*.");
    EXPECT_EQ(pages->Children()[2]->transform.LocalScale().x, 1);
    EXPECT_FLOAT_EQ(pages->Children()[1]->transform.LocalScale().x, 0.9f);

    pager->NextItem();
    pager->NextItem();
    Pass(1);
    EXPECT_TRUE(pager->IsLastPage());
    EXPECT_EQ(Dots(), "...*");
    EXPECT_THAT(*focused, ElementsAre(2, 3));

    pages->Children().back()->Destroy();
    pager->Init();
    Frames(3);
    EXPECT_EQ(Dots(), "*..");

    pages->Children().front()->Copy(pages);
    pager->Init(3);
    pager->SetPage(1);
    Frames(3);
    EXPECT_EQ(Dots(), "...*") << "the set-up ends on the page that Init named";

    pages->DestroyChildren();
    pager->Init();
    pager->NextItem();
    Frames(3);
    EXPECT_EQ(pager->GetNearestPage(), 0);
}

TEST_F(Pagers, AnEndlessColumnJumpsBackAndGlidesOnAtEachArrival)
{
    MakePager();
    pager->Init(1);
    Frames(3);
    int steps = 0;
    pager->OnFocusObject().Subscribe(&lifetime, [&] {
        pager->SetPage(1);
        if (++steps < 3)
            pager->PrevItem();
    });
    pager->currentPage.Where([](std::int32_t page) { return page == 1; }).Subscribe(&lifetime, [&] {
        EXPECT_EQ(pages->transform.AnchoredPosition().x, -600) << "a jump is over when it is told";
    });
    pager->PrevItem();
    Pass(4);
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(pager->currentPage.Value(), 1);
}

TEST_F(Pagers, HidingEndsADrag)
{
    MakePager();
    Frames(3);
    SimulatedInput::Down({640, 360});
    SimulatedInput::Move({600, 360});
    Frames();
    ASSERT_TRUE(pager->dragable.Value());
    root->Show(false);
    Frames();
    SimulatedInput::Up({600, 360});
    root->Show(true);
    Frames(3);
    EXPECT_FALSE(pager->dragable.Value());
}

TEST_F(Pagers, TheVerticalOneTurnsUpwardsAndFollowsFreeScrolling)
{
    const auto tower = OnCanvas(R"({"at": "300x300", "ScrollArea": {"content": "Floors"}, "VerticalScrollSnapRect": {},
        "+Floors": {"at": "fill-bottom 0x900", "+": [{}, {"at": "0,300"}, {"at": "0,600"}]}})");
    pager = tower->Get<ScrollSnapRect>();
    Frames(3);
    Drag({0, -120}, 0.2);
    EXPECT_EQ(pager->currentPage.Value(), 1);

    tower->Get<ScrollArea>()->SetContentPosition({0, -500});
    Pass(0.5);
    EXPECT_EQ(pager->currentPage.Value(), 2);
    EXPECT_EQ(tower->Get<ScrollArea>()->ContentPosition().y, -500);
}

TEST_F(Pagers, ASecondFingerLeavesThePagesToTheFirst)
{
    MakePager();
    pager->Init(1);
    Pass(1);
    SimulatedInput::Down({640, 360});
    SimulatedInput::Move({470, 360});
    SimulatedInput::Down({700, 400}, 1);
    SimulatedInput::Move({720, 400}, 1);
    SimulatedInput::Up({720, 400}, 1);
    Pass(0.5);
    EXPECT_EQ(pages->transform.AnchoredPosition().x, -770);
    SimulatedInput::Up({470, 360});
}

} // namespace
