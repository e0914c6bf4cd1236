/*
 * Measures frames of a full screen of 100 cells: moving with and without a popup above, moving
 * without a window, and standing still. BusyScreen builds the screen and steps it, and
 * MeasureMoving is the loop that the moving ones share. Whether a window is open decides if a step
 * presents or only collects the drawing. For the still frame, the operator new at the end counts
 * allocations.
 */
#include "engine/draw/painter.h"
#include "engine/draw/text/text_block.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/template.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/ui.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>

namespace {

constexpr int CellCount = 100; // each has three sprites and a label
constexpr double FrameSeconds = 1.0 / 60;

// Each thread has its own count, so StillFrame sees only what the thread that steps the frames
// allocates.
thread_local std::int64_t allocations = 0;

// BusyScreen finds Cells, Blur and Panel by these names. Blur and Panel come after the cells, and
// are shown or hidden together as the popup.
constexpr std::string_view screen = R"({"Canvas": {},
    "+": {"at": "fill", "Image": {"sprite": "res:backgrounds/list"}},
    "+Cells": {"at": "1200x640", "GridLayout": {"cellSize": [76, 76], "spacing": [8, 4]}},
    "+Blur": {"at": "fill", "Image": {"material": "res:popupBlur", "color": "#CCCCCC"}},
    "+Panel": {"at": "560x380", "Image": {"sprite": "panel"},
        "+": {"at": "fill", "Label": {"text": "Sell <#B07CFF>Tidecaller Staff</color>?"}}}})";

constexpr std::string_view Cell = R"({
    "+": [
        {"at": "64x64", "Image": {"sprite": "cell", "color": "#33265A"}},
        {"at": "64x64", "Image": {"sprite": "star"}},
        {"at": "64x64", "Image": {"sprite": "frame", "color": "#B07CFF"}},
        {"at": "fill",
            "Label": {"text": "24,000", "font": "res:Fonts/bold", "fontSize": 18, "align": "BottomRight",
                "material": "res:Fonts/outline"}}]})";

// A full screen of cells, and a popup above it.
class BusyScreen {
public:
    explicit BusyScreen(bool withPopup)
    {
        Ui::Install();
        const auto root = Template::Parse(screen, "screen")->Instantiate(nullptr);
        root->Find("Blur")->Show(withPopup);
        root->Find("Panel")->Show(withPopup);
        cells = root->Find("Cells");
        const auto oneCell = Template::Parse(Cell, "cell");
        for (int count = 0; count < CellCount; ++count)
            oneCell->Instantiate(cells);
        // Lets the work that follows the building pass before anything is measured.
        for (int count = 0; count < 3; ++count)
            Step();
    }

    ~BusyScreen()
    {
        // The scene goes before the window it was drawn in. This also runs where no window was
        // opened.
        Frame::ShutDown();
        Window::Close();
    }

    // The offset follows the frame count from 0 to 19 and falls back to 0, so it differs from one
    // frame to the next.
    void Move() { cells->transform.SetAnchoredPosition({float(Clock::FrameCount() % 20), 0}); }

    // Without a window the frame is still collected, so that only the rasteriser is missing.
    static void Step()
    {
        Frame::Step(FrameSeconds);
        Window::IsOpen() ? Window::Present() : Ui::Draw();
    }

private:
    Link<SceneObject> cells;
};

void MeasureMoving(benchmark::State& state, bool withPopup)
{
    BusyScreen busy(withPopup);
    std::vector<double> times;
    for (auto _ : state) {
        const auto began = std::chrono::steady_clock::now();
        busy.Move();
        busy.Step();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count());
    }
    std::ranges::sort(times);
    // The middle of the sorted times, so single slow frames hardly move it. With an even number it
    // is the upper of the two: index 2 of 4.
    state.counters["median"] = times[times.size() / 2];
    state.counters["batches"] = Painter::LastFrame().batches;
}

void MeasureDrawn(benchmark::State& state, bool withPopup)
{
    // Without a window the benchmark ends in an error, for the times would lack the drawing and
    // could not be compared.
    if (Window::Open({.offscreen = true}))
        MeasureMoving(state, withPopup);
    else
        state.SkipWithError("no OpenGL ES");
}

void FrameBelowPopup(benchmark::State& state)
{
    state.SetLabel("median 0.5 x FrameWithoutPopup");
    MeasureDrawn(state, true);
}

void FrameWithoutPopup(benchmark::State& state)
{
    MeasureDrawn(state, false);
}

void FrameWithoutDrawing(benchmark::State& state)
{
    state.SetLabel("median 0.5 ms");
    // No window is opened here, and BusyScreen closes its own at the end, so none is left over
    // from a drawn benchmark.
    MeasureMoving(state, true);
}

void StillFrame(benchmark::State& state)
{
    BusyScreen busy(true);
    // The counts run on for the whole program, so they are read after the screen is built and
    // subtracted at the end.
    const std::int64_t layouts = Layout::WorkCount();
    const std::int64_t shapings = TextBlock::WorkCount();
    std::int64_t allocated = 0;
    for (auto _ : state) {
        // Read right around the step, so that allocations of the benchmark loop do not count.
        const std::int64_t before = allocations;
        busy.Step();
        allocated += allocations - before;
    }
    state.SetLabel("layouts 0, shapings 0, allocations 0");
    state.counters["layouts"] = double(Layout::WorkCount() - layouts);
    state.counters["shapings"] = double(TextBlock::WorkCount() - shapings);
    state.counters["allocations"] = double(allocated);
}

// Drawing may wait for other threads, which the CPU time of this one would not show.
BENCHMARK(FrameBelowPopup)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FrameWithoutPopup)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FrameWithoutDrawing)->Unit(benchmark::kMillisecond);
BENCHMARK(StillFrame)->Unit(benchmark::kMillisecond);

} // namespace

// Counts the allocations of the whole benchmark program.
void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}

// The memory comes from malloc, so both forms of delete have to be replaced along with new and
// hand it to free.
void operator delete(void* memory) noexcept
{
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}
