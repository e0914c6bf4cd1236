/*
 * Measures what a player meets most: opening the hub, its frames and badges, and a long series of
 * repeated dungeon battles. The hub and the series each run drawn and not drawn, inside AsVeteran,
 * while the badge measure sets up its own sandbox and servers to add 500 heroes. Results go into
 * the state's counters, and the labels name the goals for them.
 */
#include "base/enums/modes/contents_type.h"
#include "bench/screen_measures.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/selection.h"
#include "engine/scene/scene.h"
#include "screens/hub/hub_badges.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/team_launch_scene.h"

#include <malloc.h>

namespace {

// Ten seconds at 60 frames a second.
constexpr int MeasuredFrames = 10 * 60;
constexpr std::int32_t SeriesLength = 100, FirstMeasured = 10;

double OpenHub(LocalServers& servers)
{
    // The sum takes in the scene change, its first frame and the frame after the replies, but not
    // AwaitReplies itself, so the servers' time is no part of the result.
    const double work = TimedSceneChange(SceneType::EMenu) + TimedStep();
    servers.AwaitReplies();
    return work + TimedStep();
}

// The veteran's hub, with most of its badges hopping.
void Hub(benchmark::State& state, bool isDrawn)
{
    AsVeteran(state, isDrawn, [&](LocalServers& servers) {
        state.counters["first opening"] = OpenHub(servers);
        state.counters["opening again"] = OpenHub(servers);
        std::vector<double> times(MeasuredFrames);
        std::ranges::generate(times, [] { return TimedStep(); });
        ReportFrames(state, times);
    });
    state.SetLabel(isDrawn ? "95 % of frames 16.7 ms" : "95 % of frames 1 ms, first opening 250 ms, opening again 100 ms");
}

void HubBadgesOf500Heroes(benchmark::State& state)
{
    const Sandbox sandbox;
    EnterSampleWorld();
    LocalServers servers;
    servers.SignIn(Server::PlayerKind::Veteran);
    MakeUpHeroes(500);
    OpenHub(servers);
    // Looked up once, outside the loop, so the time is that of UpdateAlarm alone.
    const auto badges = Scene::Root().GetBelow<HubBadges>();
    for (auto _ : state)
        badges->UpdateAlarm();
    state.SetLabel("2 ms");
}

double HeapMegabytes()
{
    // Bytes in use in the heap's arenas plus those in blocks mapped on their own. Freed memory
    // that the allocator still keeps is not in it, so this shows growth that resident memory would
    // blur.
    const auto heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / BytesOfMegabyte;
}

// The servers run in this process, and count towards its memory. The heap may grow by one more page of glyphs, which takes 8 MB.
void RepeatSeries(benchmark::State& state, bool isDrawn)
{
    malloc_trim(0); // what earlier measures have freed
    AsVeteran(state, isDrawn, [&](LocalServers& servers) {
        BMUserInfo::SetContents(ContentsType::Dungeon, 1);
        TimedSceneChange(SceneType::EDungeonTeamSetting);
        servers.AwaitReplies();
        TimedStep();

        DungeonRepeatPlay& series = *BMUserInfo::State().dungeonRepeatPlayInfo;
        series.repeatCount = SeriesLength;
        BMUserInfo::SetContentsLocalDataAuto(ContentsType::Dungeon, true);
        dynamic_cast<IDungeonRepeat&>(*Scene::Root().GetBelow<TeamLaunchScene>()).InGameRepeatStart(SeriesLength);
        std::int32_t fought = 0;
        double heapBefore = 0;
        // The limit of 300000 frames, or 300 seconds of game time a battle, ends a series that is
        // stuck.
        for (int frame = 0; series.IsRepeat() && frame < SeriesLength * 3000; ++frame) {
            Frame::Step(0.1);
            if (isDrawn)
                Window::Present();
            // The last battle is left out, for the result and the summary stand over it.
            if (series.playCount <= fought)
                continue;
            fought = series.playCount;
            // The first ten battles may fill caches without counting as growth: the heap is noted
            // after battle 10 and compared after battle 99, so 89 battles lie between.
            if (fought == FirstMeasured)
                heapBefore = HeapMegabytes();
            else if (fought == SeriesLength - 1)
                state.counters["heap growth"] = HeapMegabytes() - heapBefore;
        }
        // Either the frames ran out while the series was still on, or it ended before battle 99
        // and "heap growth" was never set.
        if (series.IsRepeat() || fought < SeriesLength - 1)
            state.SkipWithError(fmt::format("the series stopped after {} battles", fought).c_str());
        state.counters["resident memory"] = ResidentMegabytes();
    });
    state.SetLabel("resident memory 400 MB, heap growth 10 MB");
}

BENCHMARK_CAPTURE(Hub, Drawn, true)->Apply(Once);
BENCHMARK_CAPTURE(Hub, NotDrawn, false)->Apply(Once);
BENCHMARK(HubBadgesOf500Heroes)->Unit(benchmark::kMillisecond)->Iterations(100);
BENCHMARK_CAPTURE(RepeatSeries, Drawn, true)->Apply(Once);
BENCHMARK_CAPTURE(RepeatSeries, NotDrawn, false)->Apply(Once);

} // namespace
