#include "base/enums/modes/contents_type.h"
#include "bench/screen_measures.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/selection.h"
#include "engine/scene/scene.h"
#include "sample/server/local_servers.h"
#include "screens/hub/hub_badges.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/team_launch_scene.h"

#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace {

constexpr int MeasuredFrames = 10 * 60;
constexpr std::int32_t SeriesLength = 100;
constexpr double Megabyte = 1024 * 1024;

double OpenHub(LocalServers& servers)
{
    const double work = TimedSceneChange(SceneType::EMenu) + TimedStep();
    servers.AwaitReplies();
    return work + TimedStep();
}

// The veteran's hub, with most of its badges hopping.
void Hub(benchmark::State& state, bool isDrawn)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        state.counters["first_open_ms"] = OpenHub(servers);
        state.counters["open_again_ms"] = OpenHub(servers);
        std::vector<double> times(MeasuredFrames);
        std::ranges::generate(times, [] { return TimedStep(); });
        ReportFrames(state, std::move(times));
    }
    state.SetLabel(isDrawn ? "limit: p95 16.7 ms" : "limits: p95 1 ms, first opening 250 ms, again 100 ms");
    Window::Close();
}

void HubBadgesOf500Heroes(benchmark::State& state)
{
    const Sandbox sandbox;
    EnterSampleWorld();
    LocalServers servers;
    servers.SignIn(Server::PlayerKind::Veteran);
    MakeUpHeroes(500);
    OpenHub(servers);
    const auto badges = Scene::Root().GetBelow<HubBadges>();
    for (auto _ : state)
        badges->UpdateAlarm();
    state.SetLabel("limit: 2 ms");
}

double ResidentMegabytes()
{
    std::size_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / Megabyte;
}

double HeapMegabytes()
{
    const auto heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / Megabyte;
}

// The servers run in this process, and count towards its memory.
void RepeatSeries(benchmark::State& state, bool isDrawn)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        BMUserInfo::SetContents(ContentsType::Dungeon, 1);
        TimedSceneChange(SceneType::EDungeonTeamSetting);
        servers.AwaitReplies();
        TimedStep();

        DungeonRepeatPlay& series = *BMUserInfo::State().dungeonRepeatPlayInfo;
        series.repeatCount = SeriesLength;
        BMUserInfo::SetContentsLocalDataAuto(ContentsType::Dungeon, true);
        dynamic_cast<IDungeonRepeat&>(*Scene::Root().GetBelow<TeamLaunchScene>()).InGameRepeatStart(SeriesLength);
        std::int32_t fought = 0;
        for (int frame = 0; series.IsRepeat() && frame < SeriesLength * 3000; ++frame) {
            Frame::Step(0.1);
            if (isDrawn)
                Window::Present();
            // The last battle is left out, for the result and the summary stand over it.
            if (series.playCount > fought && (++fought % 30 == 10 || fought == SeriesLength - 1))
                state.counters[fmt::format("heap_after_{}_mb", fought)] = HeapMegabytes();
        }
        if (series.IsRepeat() || fought < SeriesLength - 1)
            state.SkipWithError(fmt::format("the series stopped after {} battles", fought).c_str());
        state.counters["resident_mb"] = ResidentMegabytes();
    }
    state.SetLabel("limits: 400 MB, and no growth");
    Window::Close();
}

BENCHMARK_CAPTURE(Hub, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(Hub, NotDrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK(HubBadgesOf500Heroes)->Unit(benchmark::kMillisecond)->Iterations(100);
BENCHMARK_CAPTURE(RepeatSeries, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(RepeatSeries, NotDrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
