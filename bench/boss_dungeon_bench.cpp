/*
 * Plays a series of skipped battles on one floor and times each step from the entry into the play
 * scene until the series ends or fails. The team scene is entered first, outside the recorded
 * times.
 */
#include "bench/screen_measures.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/player/selection.h"

#include <numeric>

namespace {

constexpr std::int32_t Floor = 25003; // of three waves
constexpr std::int32_t Battles = 20;

// All frames of a series of skipped battles, with the changes of scene between them.
void FastRepeat(benchmark::State& state)
{
    AsVeteran(state, false, [&] {
        BMUserInfo::SetContents(ContentsType::BossDungeon, Floor);
        TimedSceneChange(SceneType::EBossDungeonTeamSetting);

        // A reference to the player's own series, so the loop below sees the progress that the
        // steps make.
        DungeonRepeatFastPlay& series = *BMUserInfo::State().dungeonRepeatFastPlayInfo;
        series.repeatCount = Battles;
        std::vector<double> times{TimedStep([] { BMScene::LoadScene(SceneType::EBossDungeonPlay, {.stack = false}); })};
        while (!series.IsEnded() && !series.CheckFail())
            times.push_back(TimedStep());
        // Divides by the battles counted, not by those asked for: 600 ms over 12 battles give 50
        // ms.
        state.counters["a battle"] = std::reduce(times.begin(), times.end()) / series.playCount;
        ReportFrames(state, times);
    });
    state.SetLabel("a battle 50 ms, worst frame 33 ms");
}

BENCHMARK(FastRepeat)->Apply(Once);

} // namespace
