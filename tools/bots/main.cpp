// Puts the sample servers of this machine under load, until it is ended.
#include "engine/scene/frame.h"
#include "sample/server/sample_servers.h"
#include "tools/bots/bot_test.h"

#include <thread>

namespace {

constexpr const char* Usage = R"(usage: bots COUNT [REQUEST...]
Signs in up to COUNT bots to the sample servers that ./play has started: a tenth of them every ten seconds, or all
at once if there are fewer than ten. Each then sends the requests that are named, out of DungeonSceneJoinReq,
GetDungeonAutoPlayRewardReq, CheckEventInfoReq and CheckServerInfoReq.
)";

constexpr std::int32_t FewBots = 10; // have no whole tenth
constexpr auto FrameTime = std::chrono::milliseconds(10);

} // namespace

int main(int count, char** arguments)
{
    const auto wanted = count > 1 ? ParseInt(arguments[1]) : std::nullopt;
    if (wanted <= 0) {
        fmt::print(stderr, "{}", Usage);
        return 2;
    }
    Log::ShowFrom(Log::Level::Warning);

    const auto harness = Scene::Root().AddChild("BotTest")->Add<BotTest>();
    harness->centerserverhost = Server::Realm::Host;
    harness->centerserverport = SampleServers::CenterPort;
    harness->deviceName = "bot";
    harness->SetClientMaxCnt(*wanted);
    if (*wanted < FewBots)
        harness->CreateClient(*wanted);
    for (const char* request : std::span(arguments + 2, arguments + count))
        harness->SendServerPacket(request);

    Interval(1)
        .Select([harness](Nothing) { return harness->listGameServer.size(); })
        .Distinct()
        .Subscribe(&Owner::Program(), [](std::size_t bots) { fmt::print("{} bots are logged in\n", bots); });
    for (auto next = std::chrono::steady_clock::now();; std::this_thread::sleep_until(next += FrameTime))
        Frame::Step(std::chrono::duration<double>(FrameTime).count());
}
