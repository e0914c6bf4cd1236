#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/toggle.h"
#include "net/session/br_net_game_server.h"
#include "sample/server/local_servers.h"

namespace {

constexpr int FramesInHall = 900; // the entry, and some speeches
constexpr int FramesOfATab = 10;

// The hall with all its figures, and the work of the dearest change of tab.
void GuildHall(benchmark::State& state, bool isDrawn)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        BRNetGameServer::Instance().proxy.GetGuildInfoReq(RmiContext::Reliable);
        servers.AwaitReplies();
        state.counters["open_ms"] = TimedSceneChange(SceneType::EGuildMain);

        std::vector<double> times;
        for (int frame = 0; frame < FramesInHall; ++frame)
            times.push_back(TimedStep());
        ReportFrames(state, std::move(times));

        double dearest = 0;
        for (const auto* tab : {"GuildShopToggle", "GuildResourceTradeToggle", "GuildMissionToggle", "GuildAgitToggle"}) {
            double work = TimedStep([tab] { Scene::Root().FindBelow(tab)->Get<Toggle>()->Press(); });
            for (int frame = 1; frame < FramesOfATab; ++frame)
                work = std::max(work, TimedStep());
            dearest = std::max(dearest, work);
        }
        state.counters["tab_ms"] = dearest;
    }
    state.SetLabel("limits: p95 16.7 ms, tab 50 ms");
}

BENCHMARK_CAPTURE(GuildHall, NotDrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(GuildHall, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
