/*
 * Enters one scene twice in succession for the same selected hero, then times a fixed run of
 * frames there. Both captures share this body and differ only in the scene they pass.
 */
#include "bench/screen_measures.h"
#include "data/player/player_state.h"

namespace {

constexpr int MeasuredFrames = 5 * 60;
constexpr std::int32_t HalfAwakenedHero = 7;

// The work of opening the screen, and of its frames after that.
void HeroScreen(benchmark::State& state, SceneType scene)
{
    AsVeteran(state, false, [&] {
        // The selection holds a UID, so the fixed ID is looked up first. A unit with that ID has
        // to exist, since the result is dereferenced at once.
        BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitInfoFromID(HalfAwakenedHero)->UID;
        // The scene change and the step after it are added, so work put off to the next frame
        // still counts.
        state.counters["first opening"] = TimedSceneChange(scene) + TimedStep();
        state.counters["opening again"] = TimedSceneChange(scene) + TimedStep();

        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame)
            times.push_back(TimedStep());
        ReportFrames(state, times);
    });
    state.SetLabel("95 % of frames 1 ms, first opening 250 ms, opening again 100 ms");
}

BENCHMARK_CAPTURE(HeroScreen, AwakeningTree, SceneType::UnitDetailSkillTree)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK_CAPTURE(HeroScreen, CollectionBook, SceneType::EWorldCollectionBook)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
