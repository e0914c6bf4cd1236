/*
 * Measures a list of item cells on a screen of its own, once while it is filled and once while it
 * is scrolled. Each is run with two lengths, to show whether the work grows with the records or
 * only with the cells in view. ListScreen sets up the sandbox, window, sample world and list, and
 * takes them down again; both benchmarks give up if it got no window.
 */
#include "bench/screen_measures.h"
#include "content/assets/asset.h"
#include "content/rows/resource_rows.h"
#include "data/rules/resources.h"
#include "engine/draw/painter.h"
#include "engine/ui/layout/layout.h"
#include "widgets/cells/resource_reward_scroll_view.h"

namespace {

constexpr float ScrollStep = 50; // units a frame: a hard flick

constexpr std::string_view screen = R"({"template": "Canvas",
    "+": ["Background", "TopStrip",
        {"template": "Grid", "at": "fill", "margins": [24, 108, 24, 16], "ResourceRewardScrollView": {"obj": "Cell"},
            "+Cell": {"template": "common:resource_reward", "active": false}}]})";

// A screen that is one list of the sample world's item cells.
class ListScreen {
public:
    ListScreen() : hasWindow(Window::Open({.offscreen = true}))
    {
        EnterSampleWorld();
        // The screen below takes its cell from this bundle, so the bundle is asked for before the
        // template is instantiated.
        BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
        list = Template::Parse(screen, "screen")->Instantiate(nullptr)->GetBelow<ResourceRewardScrollView>();
    }

    ~ListScreen()
    {
        Frame::ShutDown();
        Window::Close();
    }

    // Equipment of all grades, each record with an amount of its own, all equally long.
    void Fill(std::size_t count) const
    {
        // From 1000 on, up to 9000 records all have amounts of four digits: 5000 records run from
        // 1000 to 5999. So the length of the text does not differ between cells.
        constexpr std::size_t LeastAmount = 1000;
        const auto rows = BMResource::GetResourceInfoListByType1(ResourceType::Item);
        std::vector<Ref<BRResourceInfo>> records;
        // The item rows repeat when there are more records than rows, so there has to be at least
        // one.
        for (std::size_t index = 0; index < count; ++index)
            records.push_back(
                Ref<BRResourceInfo>::Make(ResourceType::Item, rows[index % rows.size()]->Type2, -1, LeastAmount + index));
        list->SetItemList(std::move(records));
    }

    std::int64_t AwakeCells() const
    {
        return std::ranges::count_if(list->item, [](const auto& cell) { return !cell->Object()->IsResting(); });
    }

    // Members are built in this order, so the sandbox is there before the window opens. It is
    // destroyed last, after the destructor's body has shut down the frame and the window.
    const Sandbox sandbox;
    const bool hasWindow;
    Link<ResourceRewardScrollView> list;
};

// Until the first frame with the new cells is drawn. Their pictures have been decoded before.
void FillList(benchmark::State& state)
{
    ListScreen shown;
    if (!shown.hasWindow)
        return state.SkipWithError("no OpenGL ES");
    // This first filling is not timed and takes the decoding of the pictures upon itself.
    shown.Fill(state.range(0));
    TimedStep();
    std::int64_t layouts = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // The old cells are cleared, and a frame passes, while the clock stands still, so that
        // only the new filling is timed.
        shown.list->ClearItem();
        TimedStep();
        // Set anew in each pass, so the counter at the end tells the layouts of the last filling
        // alone.
        layouts = Layout::WorkCount();
        state.ResumeTiming();
        shown.Fill(state.range(0));
        TimedStep();
    }
    state.SetLabel(state.range(0) == 1000 ? "50 ms" : "layouts 1 x FillList/1000");
    state.counters["layouts"] = double(Layout::WorkCount() - layouts);
}

// From top to bottom. The counts are the largest of any frame.
void ScrollList(benchmark::State& state)
{
    ListScreen shown;
    if (!shown.hasWindow)
        return state.SkipWithError("no OpenGL ES");
    shown.Fill(state.range(0));
    TimedStep();
    const auto area = shown.list->scrollRect;
    std::vector<double> times;
    std::int64_t awake = 0, layouts = 0, triangles = 0;
    for (auto _ : state) {
        // Each pass starts from the top again and ends when the position has come down to 0.
        for (area->SetVerticalPosition(1); area->NormalizedPosition().y > 0;) {
            // The count runs on over all frames, so the difference gives the layouts of this frame
            // only.
            const std::int64_t layoutsBefore = Layout::WorkCount();
            times.push_back(TimedStep([&] { area->SetContentPosition(area->ContentPosition() + Vec2{0, ScrollStep}); }));
            awake = std::max(awake, shown.AwakeCells());
            layouts = std::max(layouts, Layout::WorkCount() - layoutsBefore);
            // The type is named because std::max needs both arguments to have the same one.
            triangles = std::max<std::int64_t>(triangles, Painter::LastFrame().triangles);
        }
    }
    // Only the long list has goals; the one of 200 records is the peer it is compared with.
    if (state.range(0) == 5000)
        state.SetLabel("95 % of frames 10 ms, awake cells 1 x ScrollList/200, triangles 1.01 x ScrollList/200");
    ReportFrames(state, times);
    state.counters["awake cells"] = double(awake);
    state.counters["layouts"] = double(layouts);
    state.counters["triangles"] = double(triangles);
}

BENCHMARK(FillList)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);
BENCHMARK(ScrollList)->Arg(5000)->Arg(200)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
