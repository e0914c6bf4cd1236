#include "engine/ui/graphics/label.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/layout/line_layout.h"
#include "support/interface_test.h"

namespace {

class LayoutTest : public InterfaceTest {
protected:
    // Counted from the top left of the parent, downwards.
    static Rect InParent(Link<SceneObject> child)
    {
        const Rect own = BoundsOf(child);
        const Rect parent = BoundsOf(child->Parent());
        return {own.x - parent.x, parent.Max().y - own.Max().y, own.width, own.height};
    }
};

TEST_F(LayoutTest, GroupsPlaceTheChildrenThatCount)
{
    const struct {
        std::string_view components;
        Vec2 size;
        Rect first, last;
    } cases[] = {
        {R"("RowLayout": {"spacing": 10, "padding": [1, 2, 3, 4]})", {300, 200}, {1, 2, 40, 20}, {121, 2, 50, 10}},
        {R"("RowLayout": {"spacing": -5, "alignment": "BottomRight"})", {300, 200}, {160, 180, 40, 20}, {250, 190, 50, 10}},
        {R"("RowLayout": {"expand": true, "stretch": true})", {300, 200}, {0, 0, 100, 200}, {200, 0, 100, 200}},
        {R"("ColumnLayout": {"alignment": "Center"})", {300, 200}, {130, 70, 40, 20}, {125, 120, 50, 10}},
        {R"("ColumnLayout": {"spacing": 4, "padding": 5}, "Fitter": {"width": true, "height": true})",
         {70, 78},
         {5, 5, 40, 20},
         {5, 63, 50, 10}},
        {R"("RowLayout": {}, "Fitter": {"width": true, "height": true, "minSize": [0, 50], "maxSize": [120, 0]})",
         {120, 50},
         {0, 0, 40, 20},
         {100, 0, 50, 10}},
        {R"("GridLayout": {"cellSize": [145, 50], "spacing": [10, 5]}, "Fitter": {"height": true})",
         {300, 105},
         {0, 0, 145, 50},
         {0, 55, 145, 50}},
        {R"("GridLayout": {"cellSize": [50, 50], "columns": 2, "alignment": "Top", "alignEachRow": true})",
         {300, 200},
         {100, 0, 50, 50},
         {125, 50, 50, 50}},
        {R"("GridLayout": {"cellSize": [50, 50], "rows": 2}, "Fitter": {"width": true})",
         {100, 200},
         {0, 0, 50, 50},
         {50, 0, 50, 50}},
    };
    for (const auto& [components, size, first, last] : cases) {
        SCOPED_TRACE(components);
        const auto group = OnCanvas(R"({"at": "300x200", )" + std::string(components) + R"(,
            "+Back": {"at": "fill", "LayoutElement": {"ignored": true}},
            "+First": {"at": "40x20"}, "+": [{"at": "500x500", "active": false}, {"at": "60x30"}],
            "+Last": {"at": "50x10", "pivot": [1, 0]}})");
        EXPECT_EQ(group->transform.Size(), size);
        EXPECT_THAT(InParent(group->Find("First")), IsNearRect(first));
        EXPECT_THAT(InParent(group->Find("Last")), IsNearRect(last));
        EXPECT_THAT(BoundsOf(group->Find("Back")), IsNearRect(BoundsOf(group)));
    }
}

TEST_F(LayoutTest, EveryKindOfChangeIsSeenByTheNextReading)
{
    const auto column = OnCanvas(R"({"ColumnLayout": {}, "Fitter": {"height": true},
        "+A": {"at": "10x10", "LayoutElement": {}},
        "+B": {"at": "10x20"}})");
    const auto a = column->Find("A");
    const auto height = [&] { return column->transform.Height(); };
    EXPECT_EQ(height(), 30);
    const auto copy = a->Copy(column);
    EXPECT_EQ(InParent(copy).y, 30);
    copy->MoveToFirst();
    EXPECT_EQ(InParent(a).y, 10);
    a->transform.SetHeight(15);
    EXPECT_EQ(height(), 45);
    column->Find("B")->Show(false);
    EXPECT_EQ(height(), 25);
    column->Get<ColumnLayout>()->SetSpacing(3);
    EXPECT_EQ(height(), 28);
    a->Get<LayoutElement>()->SetIgnored(true);
    EXPECT_EQ(height(), 10);
    copy->Destroy();
    EXPECT_EQ(height(), 0);

    column->Show(false);
    column->Find("B")->Show(true);
    Frames();
    column->Show(true);
    EXPECT_EQ(height(), 20);
}

TEST_F(LayoutTest, WhatIsHiddenIsLaidOutOnlyWhenReadOrShown)
{
    const auto row = OnCanvas(R"({"active": false, "RowLayout": {}, "Fitter": {"width": true},
        "+": {"at": "10x10"},
        "+Text": {"Label": {"text": "one"}, "Fitter": {"width": true}}})");
    const auto label = row->Find("Text")->Get<Label>();
    Frames();
    EXPECT_EQ(Layout::WorkCount(), 0);
    const float narrow = row->transform.Width();
    EXPECT_EQ(narrow, 10 + label->PreferredWidth());

    label->SetText("one and more");
    Frames();
    row->Show(true);
    Frames();
    EXPECT_EQ(Layout::WorkCount(), 2);
    EXPECT_GT(row->transform.Width(), narrow);
}

TEST_F(LayoutTest, HeightsOfTextsFollowTheWidthsThatNestedGroupsGiveThem)
{
    const auto list = OnCanvas(R"({"at": "600x0", "ColumnLayout": {"stretch": true}, "Fitter": {"height": true},
        "+": [
            {"RowLayout": {}, "Fitter": {"height": true},
                "+": {"at": "100x10"},
                "+Text": {"Label": {"text": "one"}, "Fitter": {"height": true}, "LayoutElement": {"flexible": 1}}},
            {"at": "0x40", "+": {"at": "fill", "RowLayout": {"alignment": "Right"}, "+Far": {"at": "10x10"}}}]})");
    const auto label = list->FindBelow("Text")->Get<Label>();
    EXPECT_EQ(InParent(list->FindBelow("Far")).x, 590);
    const float line = list->transform.Height() - 40;
    EXPECT_EQ(label->Object()->transform.Size(), (Vec2{500, line}));

    label->SetText("twenty twenty twenty");
    list->transform.SetWidth(190);
    Frames();
    const auto work = Layout::WorkCount();
    EXPECT_EQ(label->LineCount(), 3);
    EXPECT_NEAR(list->transform.Height(), 40 + 3 * line, 2);
    EXPECT_EQ(InParent(list->FindBelow("Far")).x, 180);
    Frames();
    EXPECT_EQ(Layout::WorkCount(), work) << "one frame settles it all";
}

TEST_F(LayoutTest, FillingALongListIsWorkedOutOnce)
{
    const auto grid = OnCanvas(R"({"at": "500x0", "GridLayout": {}, "Fitter": {"height": true}})");
    const auto cell = Build(R"({"Image": {}, "Button": {}, "+": {"Label": {"text": "7"}, "Fitter": {"width": true}}})");
    Frames();
    const auto before = Layout::WorkCount();
    for (int i = 0; i < 100; ++i)
        cell->Copy(grid);
    Frames();
    EXPECT_EQ(grid->transform.Height(), 2000);
    EXPECT_EQ(Layout::WorkCount() - before, 1 + 100) << "the grid, and each label";
}

} // namespace
