/*
 * Fills lists with records and checks which row views are left, in what order, and how often a
 * finished filling is announced. ListTestCopied takes its rows from a hidden one at hand,
 * ListTestLoaded waits until the test lets a load arrive, and both share the rules for choosing
 * and filling views. WordList covers the list that needs no rules of its own. MakeList sets up the
 * scene and keeps its content and the announcements for the checks that follow.
 */
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/layout/layout.h"
#include "framework/lists/addressable_base_scroll_view.h"
#include "framework/lists/base_scroll_view.h"
#include "framework/lists/row_scroll_view.h"
#include "support/interface_test.h"

#include <numeric>

using testing::ElementsAre;
using testing::IsEmpty;

// Keeps what the list has done to it, so that a test can tell a reused view from a new one: a
// reused view keeps its wirings, while a new one starts at zero.
class ListTestRow : public Component {
public:
    FIELDS_OF(Component)
    int record = 0, index = -1, wirings = 0, updates = 0;
    // Read while the row is being filled, which is how the test of the hundred rows asks for sizes
    // in the midst of a filling.
    float width = 0;
    bool started = false;

protected:
    void Start() override { started = true; }
    void Update() override { ++updates; }
};
COMPONENT(ListTestRow)

// Reuses the row that shows the record. Negative records can't be shown.
template<class Base> class ListTestRules : public Base {
public:
    FIELDS_OF(Base)

protected:
    // Counts how often a view is wired up, which must stay at one however often the view is
    // reused.
    void InitFirstItem(Link<SceneObject> obj) override { ++obj->Get<ListTestRow>()->wirings; }
    void InitItem(Link<ListTestRow> row, const int& record, std::int32_t index) override
    {
        // Thrown before anything is written, so a new view that gets a bad record keeps record 0
        // and can be recognised by it.
        if (record < 0)
            throw std::runtime_error("a bad record");
        row->record = record;
        row->index = index;
        row->width = row->Object()->transform.Width();
    }
    Link<ListTestRow> RecycleItem(const std::vector<Link<ListTestRow>>& rows, const int& record) override
    {
        // Takes the first match. With the same record twice in a filling, the second may get the
        // first one's view only if the list still offers it, so the list has to leave out views
        // already taken.
        const auto found = std::ranges::find(rows, record, [](const auto& row) { return row->record; });
        return found == rows.end() ? nullptr : *found;
    }
};

class ListTestCopied : public ListTestRules<BaseScrollView<ListTestRow, int>> {
    FIELDS_OF(ListTestRules)
    const SceneObject& CreateItemAsset(const int&) override { return *Object()->Find("Row"); }
};
COMPONENT(ListTestCopied)

class ListTestLoaded : public ListTestRules<AddressableBaseScrollView<ListTestRow, int>> {
public:
    FIELDS_OF(ListTestRules)

    void Arrive()
    {
        // Held here because publishing may lead the list to ask for its next row, which replaces
        // load. Complete must still reach the subject that was published to.
        const auto pending = load;
        pending->Publish(Object()->Find("Row")->Copy(nullptr));
        pending->Complete();
    }

    Ref<Subject<Link<SceneObject>>> load; // the latest

private:
    Stream<Link<SceneObject>> NewObservableAsyncAsset(std::int32_t, const int&) override
    {
        // A new subject for each request, so a test can keep an older one and see whether the list
        // still listens to it.
        load = Ref<Subject<Link<SceneObject>>>::Make();
        return *load;
    }
};
COMPONENT(ListTestLoaded)

struct WordRow : Component {
    FIELDS_OF(Component)
    void Init(const std::string& text, std::int32_t index) { word = std::to_string(index) + text; }
    // The position followed by the text, so that one string proves both: "b" as the second record
    // gives "1b".
    std::string word;
};
COMPONENT(WordRow)

class WordList : public RowScrollView<WordRow, std::string> {};
COMPONENT(WordList)

namespace {

class ScrollViews : public InterfaceTest {
protected:
    // Four rows are in sight. Each has a button, and a plate that fits itself to its child.
    template<class List> Link<List> MakeList()
    {
        // Rows 100 high in a view 400 high make the four in sight. The plate comes out 40 wide,
        // its child's 30 and a padding of 5 on either side. Row lies beside Content, so Rows()
        // doesn't count it.
        const auto object = OnCanvas(R"({"at": "300x400", "ScrollArea": {"content": "Content"},
            "+Content": {"at": "fill-top", "ColumnLayout": {}, "Fitter": {"height": true}},
            "+Row": {"at": "300x100", "active": false, "ListTestRow": {}, "Button": {},
                "+Plate": {"RowLayout": {"padding": 5}, "Fitter": {"width": true}, "+": {"at": "30x30"}}}})");
        content = object->Find("Content");
        const auto list = object->Add<List>();
        // Recorded before the first filling, so that each announcement is in the list.
        counts = Record(list->OnItemListReplace());
        return list;
    }

    // The records of the content's children; those of hidden ones negated.
    std::vector<int> Rows() const
    {
        // Record 0 reads the same whether its row is hidden or shown, so tests that look for
        // hidden rows need other numbers.
        std::vector<int> records;
        for (const auto& row : content->GetAllBelow<ListTestRow>())
            records.push_back(row->IsShown() ? row->record : -row->record);
        return records;
    }

    // This and counts belong to the list made last; another MakeList replaces both.
    Link<SceneObject> content;
    Ref<std::vector<std::int32_t>> counts;
};

TEST_F(ScrollViews, AFillingReusesTheChosenViewsInTheNewOrderAndDestroysTheRest)
{
    const auto list = MakeList<ListTestCopied>();
    list->SetItemList({1, 2, 3, 4});
    const auto before = list->item;
    // The view of record 4 goes behind the list's back, and the next filling has to cope with the
    // dead link.
    before[3]->Object()->Destroy();
    const auto filled = Record(list->OnItemInit());

    list->SetItemList({3, 5, 1, 1});
    // The view of 3 moves to the front, 5 gets a new one, the first 1 takes the old view of 1, and
    // the second 1 needs a new one.
    EXPECT_THAT(Rows(), ElementsAre(3, 5, 1, 1));
    EXPECT_TRUE(*filled == list->item);
    // The view of record 2 was not chosen again, so its link has gone empty.
    EXPECT_TRUE(list->item[0] == before[2] && list->item[2] == before[0] && !before[1]);
    // Index 2, not 3: the old view serves the first of the two 1s and isn't taken again for the
    // second.
    EXPECT_EQ(before[0]->index, 2);
    EXPECT_EQ(before[0]->wirings, 1);

    list->SetItemList({});
    EXPECT_THAT(Rows(), IsEmpty());
    // An empty filling is announced too, with a count of 0.
    EXPECT_THAT(*counts, ElementsAre(4, 4, 0));
}

TEST_F(ScrollViews, ARowListCopiesItsHiddenRowForEachRecord)
{
    const auto root = OnCanvas(R"({"ScrollArea": {"content": "Rows"}, "WordList": {"origin": "Origin"},
        "+Rows": {"+Origin": {"WordRow": {}}}})");
    const auto list = root->Get<WordList>();
    list->SetItemList({"old"});
    list->SetItemList({"a", "b"});
    std::string shown;
    for (const auto& row : root->GetAllBelow<WordRow>(SceneObject::Search::ShownOnly))
        shown += row->word;
    EXPECT_EQ(shown, "0a1b");
}

TEST_F(ScrollViews, FreePlacesFillTheRowsInSightBehindTheLastThing)
{
    const auto root = OnCanvas(R"({"at": "300x250", "ScrollArea": {"content": "Rows"}, "FreePlaces": {"place": "Place"},
        "WordList": {"origin": "Origin"}, "+Origin": {"WordRow": {}}, "+Place": {},
        "+Rows": {"at": "fill-top", "GridLayout": {"cellSize": [100, 100]}, "Fitter": {"height": true}}})");
    // Gives each row as its word and each free place as a dot, in the order of the children.
    const auto shownFor = [&root](std::vector<std::string> things) {
        root->Get<WordList>()->SetItemList(std::move(things));
        Frames(2);
        std::string shown;
        for (const auto& child : root->Find("Rows")->Children())
            shown += child->Get<WordRow>() ? child->Get<WordRow>()->word : ".";
        return shown;
    };
    // Three cells of 100 fit across 300, and two whole rows into 250, which makes six cells: two
    // things and four places.
    EXPECT_EQ(shownFor({"a", "b"}), "0a1b....");
    EXPECT_EQ(shownFor({"b", "a"}), "0b1a....");
    // Seven things need a third row, and the places only fill it up to nine.
    EXPECT_EQ(shownFor({"a", "b", "c", "d", "e", "f", "g"}), "0a1b2c3d4e5f6g..");
    EXPECT_EQ(shownFor({}), "");
}

TEST_F(ScrollViews, ARecordThatCannotBeShownLeavesNoStrayViews)
{
    const auto list = MakeList<ListTestCopied>();
    list->SetItemList({1, 2});
    list->SetItemList({3, -1, 4});
    EXPECT_EQ(TakeErrors().size(), 1u);
    // The filling goes on after the bad record. The 0 is the view whose filling threw; the list
    // must still own it, or the clearing below would leave it behind.
    EXPECT_THAT(Rows(), ElementsAre(3, 0, 4));
    list->ClearItem();
    EXPECT_THAT(Rows(), IsEmpty());
}

TEST_F(ScrollViews, APacedFillingMakesWhatFitsAFrameInEachStepUntilItIsStopped)
{
    const auto list = MakeList<ListTestCopied>();
    list->SetItemList({1});
    list->ImmediateRefresh = false;
    list->refreshTime = 0.1f;
    list->SetItemList({1, 2, 3});
    // A paced filling makes nothing before the next frame, and the old row has gone already.
    EXPECT_THAT(Rows(), IsEmpty());
    Frames();
    EXPECT_THAT(Rows(), ElementsAre(1));
    // One row comes every 0.1 seconds, so the second and third are there after 0.24.
    Pass(0.24);
    EXPECT_THAT(Rows(), ElementsAre(1, 2, 3));
    EXPECT_THAT(*counts, ElementsAre(1));
    // The announcement waits one more interval after the last row: 0.24 and 0.14 make 0.38, which
    // is past 0.3.
    Pass(0.14);
    EXPECT_THAT(*counts, ElementsAre(1, 3));

    // Now the interval is shorter than a frame, so one step has to make several rows.
    list->refreshTime = 0.005f;
    list->SetItemList({1, 2, 3, 4, 5, 6, 7, 8, 9});
    Frames();
    EXPECT_THAT(Rows(), ElementsAre(1, 2, 3, 4));
    // Stopped after four of nine rows: the other five must not come, and the filling is not
    // announced.
    list->ClearItem();
    Pass(1);
    EXPECT_THAT(Rows(), IsEmpty());
    EXPECT_THAT(*counts, ElementsAre(1, 3));
}

TEST_F(ScrollViews, LoadsComeOneAfterAnotherAndAStoppedBuildLeavesNothingBehind)
{
    const auto list = MakeList<ListTestLoaded>();
    list->SetItemList({1, 2});
    list->Arrive();
    EXPECT_THAT(Rows(), ElementsAre(1));
    list->Arrive();
    EXPECT_THAT(*counts, ElementsAre(2));

    list->SetItemList({3});
    // The old rows are hidden, not destroyed, while the new one loads, so a later filling can
    // still reuse them.
    EXPECT_THAT(Rows(), ElementsAre(-1, -2));
    const auto overtaken = list->load;
    list->SetItemList({2, 4});
    // A newer filling lets go of the load it overtakes, or a late arrival would put a row into the
    // wrong list.
    EXPECT_FALSE(overtaken->HasSubscribers());
    // One arrival is enough for two records, since 2 still has its hidden view and only 4 is
    // loaded.
    list->Arrive();
    EXPECT_THAT(Rows(), ElementsAre(2, 4));

    list->SetItemList({5, 2});
    list->load->Fail(std::make_exception_ptr(std::runtime_error("no such pack")));
    EXPECT_EQ(TakeErrors().size(), 1u);
    // The failed filling is not announced; the second 2 comes from the filling with 2 and 4.
    EXPECT_THAT(*counts, ElementsAre(2, 2));
    list->ClearItem();
    EXPECT_THAT(Rows(), IsEmpty());
}

TEST_F(ScrollViews, AListenerMayFillTheListAgain)
{
    const auto loaded = MakeList<ListTestLoaded>();
    // First() keeps this to a single call. Without it the filling made here would be announced in
    // turn and call the listener again.
    loaded->OnItemListReplace().First().Subscribe(&lifetime, [&] { loaded->SetItemList({7}); });
    // With nothing to load the list announces 0 at once, so the listener fills it from within this
    // call.
    loaded->SetItemList({});
    loaded->Arrive();
    EXPECT_THAT(*counts, ElementsAre(0, 1));

    const auto paced = MakeList<ListTestCopied>();
    paced->ImmediateRefresh = false;
    paced->OnItemListReplace().First().Subscribe(&lifetime, [&] { paced->SetItemList({7, 8}); });
    paced->SetItemList({1});
    Pass(1);
    EXPECT_THAT(Rows(), ElementsAre(7, 8));
}

TEST_F(ScrollViews, RowsOutOfSightRestUntilTheyComeIntoIt)
{
    const auto list = MakeList<ListTestCopied>();
    std::vector<int> records(100);
    std::iota(records.begin(), records.end(), 0);
    const std::int64_t layouts = Layout::WorkCount();
    list->SetItemList(records);
    Frames(2);
    // A hundred rows read their width in InitItem. If each reading laid everything out anew, the
    // count would rise with the number of rows.
    EXPECT_LT(Layout::WorkCount() - layouts, 10) << "although each row has read its size while it was filled";

    const auto top = list->item.front(), bottom = list->item.back();
    const auto updatesInAFrame = [&] {
        top->updates = bottom->updates = 0;
        Frames();
        return std::pair(top->updates, bottom->updates);
    };
    // Only the row in sight is updated, though the one out of sight has been started all the same.
    EXPECT_EQ(updatesInAFrame(), std::pair(1, 0));
    EXPECT_TRUE(bottom->started);
    EXPECT_EQ(list->item[50]->Object()->Find("Plate")->transform.Width(), 40) << "what is read is laid out, resting or not";

    // Position 0 is the bottom of the list and 1 its top.
    list->scrollRect->SetVerticalPosition(0);
    Frames();
    EXPECT_EQ(updatesInAFrame(), std::pair(0, 1));
    EXPECT_EQ(bottom->Object()->Find("Plate")->transform.Width(), 40);
    EXPECT_TRUE(SimulatedInput::Tap(bottom->Object()));

    list->scrollRect->SetVerticalPosition(1);
    Frames();
    std::ranges::reverse(records);
    // The views are chosen by record, so the one that was last is now first. Which rows rest must
    // follow from the new order, without any scrolling to set it off.
    list->SetItemList(records);
    Frames();
    EXPECT_EQ(updatesInAFrame(), std::pair(0, 1)) << "the rows have changed places while the list stood still";
}

} // namespace
