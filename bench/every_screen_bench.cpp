/*
 * Goes through all sample scenes and popups, and names the three slowest of each figure. Every
 * screen is opened once unreported, then opened again with its time taken, left to settle and
 * measured for 60 frames. ScreenTimes gathers these figures with the screen's name and turns them
 * into counters at the end.
 */
#include "base/enums/e_popupbox_type.h"
#include "bench/screen_measures.h"
#include "sample/server/examples/examples.h"
#include "sample/server/sample_screens.h"

#include <ctime>

namespace {

constexpr int FramesToSettle = 20;
constexpr int MeasuredFrames = 60;
// Keeps a scene that never finishes its change from holding up the run.
constexpr int MostFramesToOpen = 600;
constexpr std::size_t SlowestShown = 3;

// Of this thread alone, so that neither the rasteriser's threads nor other programs count.
double WorkedMilliseconds()
{
    // Both parts are brought to milliseconds: 2 s and 500,000 ns give 2000.5.
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6;
}

void Pass(int frames)
{
    for (; frames > 0; --frames)
        TimedStep();
}

// The times of all screens of one kind.
class ScreenTimes {
public:
    ScreenTimes()
    {
        // Runs within every frame and notes the thread's time at the layout phase, from which
        // MeasureFrames takes the part before the drawing.
        Frame::Add(Frame::Phase::Layout, [this] { laidOut = WorkedMilliseconds(); });
    }

    void AddOpening(const std::string& screen, double time) { opening.emplace_back(time, screen); }

    // Once the screen stands.
    void MeasureFrames(const std::string& screen)
    {
        Pass(FramesToSettle);
        std::vector<double> whole, withoutDrawing;
        for (int count = 0; count < MeasuredFrames; ++count) {
            const double began = WorkedMilliseconds();
            whole.push_back(TimedStep());
            // Correct only after the step, which has set laidOut anew: begun at 100.0 and laid out
            // at 100.8 makes 0.8 ms.
            withoutDrawing.push_back(laidOut - began);
        }
        frames.emplace_back(TimeOfPercent(whole, 95), screen);
        work.emplace_back(TimeOfPercent(withoutDrawing, 95), screen);
    }

    void Report(benchmark::State& state)
    {
        ReportSlowest(state, "opening again", opening);
        ReportSlowest(state, "95 % of frames", frames);
        ReportSlowest(state, "without drawing", work);
        state.counters["screens"] = double(frames.size());
    }

private:
    using Times = std::vector<std::pair<double, std::string>>;

    // Pairs compare by their first part, so the time stands before the name and the sort puts the
    // slowest in front.
    static void ReportSlowest(benchmark::State& state, std::string_view figure, Times& times)
    {
        std::ranges::sort(times, std::greater());
        // A span may not be asked for more than it holds, hence the smaller of the two numbers.
        for (const auto& [time, screen] : std::span(times).first(std::min(times.size(), SlowestShown)))
            state.counters[fmt::format("{} ({})", figure, screen)] = time;
    }

    double laidOut = 0;
    Times opening, frames, work;
};

// Up to the first frame of the new scene. What the way to it needs is not counted.
double OpenScene(const std::string& name)
{
    SampleScreens::Open(name);
    double time = TimedStep();
    // The first step is always taken; more follow only while the scene is still changing.
    for (int frame = 0; (BMScene::isMoveScene() || Scene::IsChanging()) && frame < MostFramesToOpen; ++frame)
        time += TimedStep();
    return time;
}

void CloseAllPopups()
{
    // Every type is closed in each round, and two frames pass before the count is asked again. Ten
    // rounds are the limit, should a popup stay open.
    for (int round = 0; round < 10 && BMPopupBox::GetCountActivePopupbox() > 0; ++round) {
        for (const EPopupboxType type : EnumValues<EPopupboxType>())
            BMPopupBox::ClosePopupBox(type);
        Pass(2);
    }
}

// The frame in which it is made, filled and drawn.
double OpenPopupAgain(const std::string& name)
{
    // A name is a type, or a type and a variant with a dot between. Without a dot the example with
    // the empty variant is sought, and it has to exist.
    const auto words = Split(name, '.');
    const auto examples = Examples::Of(*ParseEnum<EPopupboxType>(words.front()));
    const auto example =
        std::ranges::find(examples, words.size() > 1 ? words[1] : "", [](const auto& one) { return std::string(one.variant); });
    // Made before the timed step, so that its cost does not count as opening.
    const auto argument = example->argument();
    return TimedStep([&] { BMPopupBox::ShowPopupBoxAs(example->type, argument, {.hasOverlay = example->hasOverlay}); });
}

// Each opens twice. The sign-in scenes come last, for they end the login.
void EveryScene(benchmark::State& state)
{
    AsVeteran(state, true, [&] {
        auto names = SampleScreens::SceneNames();
        std::erase_if(names, SampleScreens::IsStartUp);
        // Keeps the order within both groups: scene A, sign-in S, scene B become A, B, S.
        std::ranges::stable_partition(names, std::not_fn(SampleScreens::IsSignIn));
        ScreenTimes times;
        for (const std::string& name : names) {
            OpenScene(name);
            Pass(FramesToSettle);
            times.AddOpening(name, OpenScene(name));
            times.MeasureFrames(name);
        }
        times.Report(state);
    });
    state.SetLabel("opening again 100 ms, 95 % of frames 16.7 ms, without drawing 1 ms");
}

void EveryPopup(benchmark::State& state)
{
    AsVeteran(state, true, [&] {
        ScreenTimes times;
        for (const std::string& name : SampleScreens::PopupNames()) {
            SampleScreens::Open(name);
            Pass(FramesToSettle);
            // The first popup has to be gone, so that the timed opening does not find it still
            // standing.
            CloseAllPopups();
            times.AddOpening(name, OpenPopupAgain(name));
            times.MeasureFrames(name);
            CloseAllPopups();
        }
        times.Report(state);
    });
    state.SetLabel("opening again 33 ms, 95 % of frames 16.7 ms, without drawing 1 ms");
}

BENCHMARK(EveryScene)->Apply(Once);
BENCHMARK(EveryPopup)->Apply(Once);

} // namespace
