#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "sample/server/local_servers.h"

namespace {

constexpr int MeasuredFrames = 10 * 60;
constexpr int FramesBetweenSteps = 60;

// Up to the frame in which the server's answers are shown.
double OpenMap(LocalServers& servers)
{
    const double work = TimedSceneChange(SceneType::EDungeonList) + TimedStep();
    servers.AwaitReplies();
    return work + TimedStep();
}

// The player walks back along the road, a stage a second, through three landscapes.
void StoryMap(benchmark::State& state, bool isDrawn)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        const double first = OpenMap(servers);
        const double again = OpenMap(servers);
        if (!isDrawn) {
            state.counters["first_open_ms"] = first;
            state.counters["open_again_ms"] = again;
        }

        const auto back = Scene::Root().FindBelow("PrevDungeonBtn")->Get<Button>();
        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame) {
            times.push_back(TimedStep([&] {
                if (frame % FramesBetweenSteps == 0)
                    back->Press();
            }));
        }
        ReportFrames(state, std::move(times));
    }
    state.SetLabel(isDrawn ? "limit: p95 16.7 ms" : "limits: p95 1 ms, first opening 250 ms, again 100 ms");
    Window::Close();
}

BENCHMARK_CAPTURE(StoryMap, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(StoryMap, NotDrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
