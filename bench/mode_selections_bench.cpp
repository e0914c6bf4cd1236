/*
 * Measures how long the screens for choosing a stage take to open, twice in a row for each mode.
 * ModeSelection changes to the mode's scene, while AlienSelection opens a popup over the dungeon
 * list. Both report the two openings as separate counters.
 */
#include "bench/screen_measures.h"
#include "framework/popups/bm_popup_box.h"

namespace {

// Up to the frame in which the server's answers are shown.
double Open(SceneType scene, LocalServers& servers)
{
    const double work = TimedSceneChange(scene) + TimedStep();
    // Waiting for the servers is left out of the sum; the frame that follows is in it.
    servers.AwaitReplies();
    return work + TimedStep();
}

// The veteran opens the screen on which a mode's stage is chosen.
void ModeSelection(benchmark::State& state, SceneType scene)
{
    AsVeteran(state, false, [&](LocalServers& servers) {
        state.counters["first opening"] = Open(scene, servers);
        state.counters["opening again"] = Open(scene, servers);
    });
    // Just the second opening has a goal; the first is recorded as a counter without one.
    state.SetLabel("opening again 100 ms");
}

// Alien bosses are chosen in a popup.
void AlienSelection(benchmark::State& state)
{
    AsVeteran(state, false, [&](LocalServers& servers) {
        Open(SceneType::EDungeonList, servers);
        for (const char* counter : {"first opening", "opening again"}) {
            // The frame that opens the popup and five more are added up, so work that it leaves to
            // the next frames counts too.
            double work = TimedStep([] { BMPopupBox::ShowPopupBox("PopupboxAlienBossList"_popup); });
            for (int frame = 0; frame < 5; ++frame)
                work += TimedStep();
            // Without this check a popup that failed to open would pass as a very quick one.
            if (!BMPopupBox::CheckContainPopupbox("PopupboxAlienBossList"_popup))
                return state.SkipWithError("the list did not open");
            state.counters[counter] = work;
            BMPopupBox::CloseAllPopupBox();
        }
    });
    state.SetLabel("opening again 100 ms");
}
BENCHMARK(AlienSelection)->Apply(Once);

// The name becomes part of the measure's, as in "ModeSelection/Boss".
#define MODE_SELECTION(Name, scene) BENCHMARK_CAPTURE(ModeSelection, Name, SceneType::scene)->Apply(Once)

MODE_SELECTION(DimensionGap, EDimentionGapStageSelect);
MODE_SELECTION(Ordeal, EOrdealDungeonStageSelect);
MODE_SELECTION(Training, ETrainingTowerDungeon);
MODE_SELECTION(Boss, EBossDungeonStageSelect);
MODE_SELECTION(HeartHeater, EHeartHeaterSelect);
MODE_SELECTION(HeroDungeon, EHeroDungeonChapterSelect);

} // namespace
