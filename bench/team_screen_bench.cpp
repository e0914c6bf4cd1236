/*
 * Measures the work of opening the team screen until its list is full, twice, and then the frame
 * times while that list scrolls and a hero is tapped. The heroes must be made up before the first
 * opening, because OpenScreen steps until the list holds that same number.
 */
#include "bench/screen_measures.h"
#include "data/player/possessions/units.h"
#include "widgets/team/party_editor.h"

namespace {

constexpr int Heroes = 500;
constexpr int MeasuredFrames = 10 * 60;
constexpr int FramesBetweenTaps = 45;
constexpr float ScrollSpeed = 1500;

// All the work up to a full list, in milliseconds.
double OpenScreen()
{
    double work = TimedSceneChange(SceneType::EDungeonTeamSetting);
    // The list may need several frames to fill, and their work belongs to the opening.
    for (const auto screen = Scene::Root().GetBelow<PartyEditor>(); std::ssize(screen->miniProfileScrollView->item) < Heroes;)
        work += TimedStep();
    return work;
}

// The list scrolls, and a hero leaves and joins in turn. Without a window nothing is drawn.
void TeamScreen(benchmark::State& state, bool isDrawn)
{
    AsVeteran(state, isDrawn, [&] {
        MakeUpHeroes(Heroes);
        const double first = OpenScreen();
        const double again = OpenScreen();
        if (!isDrawn) {
            state.counters["first opening"] = first;
            state.counters["opening again"] = again;
        }

        const auto screen = Scene::Root().GetBelow<PartyEditor>();
        // Taken once, so that the same hero is tapped even after he has left the slot. There are
        // 14 taps, at frames 0 to 585.
        const std::int64_t tapped = screen->Slots().front()->UnitUID;
        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame) {
            times.push_back(TimedStep([&] {
                // Set anew in each frame, so that the speed doesn't depend on how the list slows
                // down.
                screen->miniProfileScrollView->scrollRect->SetVelocity({-ScrollSpeed, 0});
                if (frame % FramesBetweenTaps == 0)
                    screen->OnClickChangeUnit(tapped);
            }));
        }
        ReportFrames(state, times);
    });
    state.SetLabel(isDrawn ? "95 % of frames 16.7 ms" : "95 % of frames 1 ms, first opening 250 ms, opening again 100 ms");
}

BENCHMARK_CAPTURE(TeamScreen, Drawn, true)->Apply(Once);
BENCHMARK_CAPTURE(TeamScreen, NotDrawn, false)->Apply(Once);

} // namespace
