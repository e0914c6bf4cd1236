/*
 * Enters the guild hall, times 900 frames there and then presses four tabs in turn. The same body
 * runs drawn and not drawn.
 */
#include "bench/screen_measures.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/toggle.h"
#include "net/protocol/game/guild.h"

namespace {

constexpr int FramesInHall = 900; // the entry, and some speeches
constexpr int FramesOfATab = 10;

// The hall with all its figures, and the work of the dearest change of tab.
void GuildHall(benchmark::State& state, bool isDrawn)
{
    AsVeteran(state, isDrawn, [&](LocalServers& servers) {
        // The reply is awaited before the scene changes, so that neither the request nor the wait
        // falls into the measured frames.
        GameServer::GetGuildInfoReq();
        servers.AwaitReplies();
        TimedSceneChange(SceneType::EGuildMain);

        std::vector<double> times;
        for (int frame = 0; frame < FramesInHall; ++frame)
            times.push_back(TimedStep());
        ReportFrames(state, times);

        double dearest = 0;
        for (const auto* tab : {"GuildShopToggle", "GuildResourceTradeToggle", "GuildMissionToggle", "GuildAgitToggle"}) {
            double work = TimedStep([tab] { Scene::Root().FindBelow(tab)->Get<Toggle>()->Press(); });
            // Starts at 1, for the press was the first of the ten frames. The worst frame counts,
            // not the sum: 3, 12 and 5 ms give 12.
            for (int frame = 1; frame < FramesOfATab; ++frame)
                work = std::max(work, TimedStep());
            dearest = std::max(dearest, work);
        }
        state.counters["changing the tab"] = dearest;
    });
    state.SetLabel("95 % of frames 16.7 ms, changing the tab 50 ms");
}

BENCHMARK_CAPTURE(GuildHall, NotDrawn, false)->Apply(Once);
BENCHMARK_CAPTURE(GuildHall, Drawn, true)->Apply(Once);

} // namespace
