#include "bench/screen_measures.h"
#include "data/player/player_state.h"
#include "sample/server/local_servers.h"

namespace {

constexpr int MeasuredFrames = 5 * 60;
constexpr std::int32_t HalfAwakenedHero = 7;

// The work of opening the screen, and of its frames after that.
void HeroScreen(benchmark::State& state, SceneType scene)
{
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HalfAwakenedHero)->UID;
        state.counters["first_open_ms"] = TimedSceneChange(scene) + TimedStep();
        state.counters["open_again_ms"] = TimedSceneChange(scene) + TimedStep();

        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame)
            times.push_back(TimedStep());
        ReportFrames(state, std::move(times));
    }
    state.SetLabel("limits: p95 1 ms, first opening 250 ms, again 100 ms");
}

BENCHMARK_CAPTURE(HeroScreen, AwakeningTree, SceneType::UnitDetailSkillTree)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(HeroScreen, CollectionBook, SceneType::EWorldCollectionBook)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
