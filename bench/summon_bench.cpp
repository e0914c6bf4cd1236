#include "bench/sandbox.h"
#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/bm_popup_box.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/local_servers.h"

namespace {

constexpr std::int32_t FestivalCube = 2;
constexpr int MeasuredFrames = 14 * 60;
constexpr int FramesOfAReveal = 90;

// From the reply on: the opening, the new heroes one after the other, and the cards.
void TenfoldSummon(benchmark::State& state)
{
    if (!Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        TimedSceneChange(SceneType::EDimensionGacha);
        for (int frame = 0; frame < FramesOfAReveal; ++frame)
            TimedStep();
        Scene::Root().FindBelow("Cube2")->Get<Toggle>()->Press();
        for (int frame = 0; frame < FramesOfAReveal; ++frame)
            TimedStep();
        BRNetGameServer::Instance().proxy.DimensionGachaInstantSummonReq(RmiContext::Reliable, FestivalCube, 10, -1);
        servers.AwaitReplies();

        std::vector<double> times;
        for (int frame = 1; frame <= MeasuredFrames; ++frame) {
            times.push_back(TimedStep([frame] {
                if (frame % FramesOfAReveal == 0)
                    BMPopupBox::CloseFrontPopupBox();
            }));
        }
        ReportFrames(state, std::move(times));
    }
    state.SetLabel("limits: p95 16.7 ms, worst 50 ms");
    Window::Close();
}

BENCHMARK(TenfoldSummon)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
