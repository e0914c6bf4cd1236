/*
 * Measures the work of opening the dungeon list twice, then the frame times while its
 * PrevDungeonBtn is pressed at regular intervals. Both openings share one set of servers and one
 * world, so the second meets what the first has left loaded. The openings are reported only when
 * nothing is drawn.
 */
#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"

namespace {

constexpr int MeasuredFrames = 10 * 60;
constexpr int FramesBetweenSteps = 60;

// Up to the frame in which the server's answers are shown.
double OpenMap(LocalServers& servers)
{
    const double work = TimedSceneChange(SceneType::EDungeonList) + TimedStep();
    // The wait itself is not timed, so the servers' speed stays out of the result.
    servers.AwaitReplies();
    return work + TimedStep();
}

// The player walks back along the road, a stage a second, through three landscapes.
void StoryMap(benchmark::State& state, bool isDrawn)
{
    AsVeteran(state, isDrawn, [&](LocalServers& servers) {
        const double first = OpenMap(servers);
        const double again = OpenMap(servers);
        if (!isDrawn) {
            state.counters["first opening"] = first;
            state.counters["opening again"] = again;
        }

        const auto back = Scene::Root().FindBelow("PrevDungeonBtn")->Get<Button>();
        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame) {
            // The press happens inside the timed step, at frames 0, 60 and so on to 540: ten in
            // all.
            times.push_back(TimedStep([&] {
                if (frame % FramesBetweenSteps == 0)
                    back->Press();
            }));
        }
        ReportFrames(state, times);
    });
    state.SetLabel(isDrawn ? "95 % of frames 16.7 ms" : "95 % of frames 1 ms, first opening 250 ms, opening again 100 ms");
}

BENCHMARK_CAPTURE(StoryMap, Drawn, true)->Apply(Once);
BENCHMARK_CAPTURE(StoryMap, NotDrawn, false)->Apply(Once);

} // namespace
