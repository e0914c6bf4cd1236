#include "bench/screen_measures.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/local_servers.h"

namespace {

// Up to the frame in which the server's answers are shown.
double Open(SceneType scene, LocalServers& servers)
{
    const double work = TimedSceneChange(scene) + TimedStep();
    servers.AwaitReplies();
    return work + TimedStep();
}

// The veteran opens the screen on which a mode's stage is chosen.
void ModeSelection(benchmark::State& state, SceneType scene)
{
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        state.counters["first_open_ms"] = Open(scene, servers);
        state.counters["open_again_ms"] = Open(scene, servers);
    }
    state.SetLabel("limit: again 100 ms");
}

// Alien bosses are chosen in a popup.
void AlienSelection(benchmark::State& state)
{
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        Open(SceneType::EDungeonList, servers);
        for (const char* counter : {"first_open_ms", "open_again_ms"}) {
            double work = TimedStep([] { BMPopupBox::ShowPopupBox(EPopupboxType::PopupboxAlienBossList); });
            for (int frame = 0; frame < 5; ++frame)
                work += TimedStep();
            if (!BMPopupBox::CheckContainPopupbox(EPopupboxType::PopupboxAlienBossList))
                return state.SkipWithError("the list did not open");
            state.counters[counter] = work;
            BMPopupBox::CloseAllPopupBox();
        }
    }
    state.SetLabel("limit: again 100 ms");
}
BENCHMARK(AlienSelection)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

#define MODE_SELECTION(Name, scene) \
    BENCHMARK_CAPTURE(ModeSelection, Name, SceneType::scene)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime()

MODE_SELECTION(DimensionGap, EDimentionGapStageSelect);
MODE_SELECTION(Ordeal, EOrdealDungeonStageSelect);
MODE_SELECTION(Training, ETrainingTowerDungeon);
MODE_SELECTION(Boss, EBossDungeonStageSelect);
MODE_SELECTION(HeartHeater, EHeartHeaterSelect);
MODE_SELECTION(HeroDungeon, EHeroDungeonChapterSelect);

} // namespace
