/*
 * Measures the frames that follow the reply to a tenfold summon, with drawing on. The scene and
 * then the pressed cube each get 90 untimed frames first, which keeps their own work out of the
 * result. The request goes straight to GameServer, and timing starts once AwaitReplies returns.
 */
#include "bench/sandbox.h"
#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/game/summons.h"

namespace {

constexpr std::int32_t FestivalCube = 2;
constexpr int MeasuredFrames = 14 * 60;
constexpr int FramesOfAReveal = 90;

// From the reply on: the opening, the new heroes one after the other, and the cards.
void TenfoldSummon(benchmark::State& state)
{
    AsVeteran(state, true, [&](LocalServers& servers) {
        TimedSceneChange(SceneType::EDimensionGacha);
        for (int frame = 0; frame < FramesOfAReveal; ++frame)
            TimedStep();
        Scene::Root().FindBelow("Cube2")->Get<Toggle>()->Press();
        for (int frame = 0; frame < FramesOfAReveal; ++frame)
            TimedStep();
        GameServer::DimensionGachaInstantSummonReq(FestivalCube, 10, -1);
        servers.AwaitReplies();

        std::vector<double> times;
        // Counting from 1 leaves the first popup a full 90 frames; the front one is closed at
        // frames 90 to 810, nine times.
        for (int frame = 1; frame <= MeasuredFrames; ++frame) {
            times.push_back(TimedStep([frame] {
                if (frame % FramesOfAReveal == 0)
                    BMPopupBox::CloseFrontPopupBox();
            }));
        }
        ReportFrames(state, times);
    });
    state.SetLabel("95 % of frames 16.7 ms, worst frame 50 ms");
}

BENCHMARK(TenfoldSummon)->Apply(Once);

} // namespace
