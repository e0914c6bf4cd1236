// Puts the sample servers of this machine under load, or lets worlds of its own live, until it is ended.
#include "account/auth.h"
#include "base/enums/nation.h"
#include "engine/core/device_clock.h"
#include "engine/core/files.h"
#include "engine/scene/frame.h"
#include "sample/server/sample_servers.h"
#include "sample/server/sample_world.h"
#include "tools/bots/bot_test.h"
#include "tools/bots/lived_world.h"

#include <thread>

namespace {

constexpr const char* Usage = R"(usage: bots COUNT [REQUEST...]
       bots world [SEED]
Signs in up to COUNT bots to the sample servers that ./play has started: a tenth of them every ten seconds, or all
at once if there are fewer than ten. Each then sends the requests that are named, out of DungeonSceneJoinReq,
GetDungeonAutoPlayRewardReq, CheckEventInfoReq and CheckServerInfoReq.

"world" needs no servers: one small world after the other lives for two months, until a player meets what nobody should.
)";

constexpr std::int32_t FewBots = 10; // have no whole tenth
constexpr auto FrameTime = std::chrono::milliseconds(10);
constexpr int VisitsToWorld = 400;

int LetWorldsLive(std::int32_t seed)
{
    Files::SetDataFolder(Files::ProgramFolder() + "/lived_world");
    BMAuth::Unsaved().selectNationID = BMAuth::Unsaved().selectLanguage = ToInt(Nation::US);
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    // A fixed start instead of the present time, so that a world does not depend on the day it is
    // run.
    DeviceClock::Set(DateTime(2026, 6, 10, 12, 0, 0));
    // Ends only with a fault. The seed printed for that world can be given after "world" to begin
    // with it again.
    for (;; ++seed) {
        const auto faults = LetWorldLive(static_cast<std::uint32_t>(seed), VisitsToWorld);
        fmt::print("world {}: {}\n", seed, faults.empty() ? "all is well" : fmt::format("{}", fmt::join(faults, ", ")));
        // Output to a file or pipe is buffered, and without this a line could stay unseen while
        // the next worlds run.
        std::fflush(stdout);
        if (!faults.empty())
            return 1;
    }
}

} // namespace

int main(int count, char** arguments)
{
    const auto number = [&](int place) { return count > place ? ParseInt(arguments[place]) : std::nullopt; };
    Log::ShowFrom(Log::Level::Warning);
    if (count > 1 && std::string_view(arguments[1]) == "world")
        return LetWorldsLive(number(2).value_or(1));

    const auto wanted = number(1);
    // An empty optional compares less than any number, so a missing count, one that is no number,
    // zero and negative ones all end here. Past this point there are at least two arguments, which
    // the span below needs.
    if (wanted <= 0) {
        fmt::print(stderr, "{}", Usage);
        return 2;
    }

    const auto harness = Scene::Root().AddChild("BotTest")->Add<BotTest>();
    harness->centerserverhost = Server::Realm::Host;
    harness->centerserverport = SampleServers::CenterPort;
    harness->deviceName = "bot";
    harness->SetClientMaxCnt(*wanted);
    // The harness adds a tenth at a time, and 9 / 10 is 0 in whole numbers, so fewer than ten are
    // made here at once.
    if (*wanted < FewBots)
        harness->CreateClient(*wanted);
    for (const char* request : std::span(arguments + 2, arguments + count))
        harness->SendServerPacket(request);

    Interval(1)
        .Select([harness](Nothing) { return harness->listGameServer.size(); })
        .Distinct()
        .Subscribe(&Owner::Program(), [](std::size_t bots) { fmt::print("{} bots are logged in\n", bots); });
    // Each deadline is counted from the last deadline, not from the end of the step. After a slow
    // step the next ones follow without a pause until the schedule is met again.
    for (auto next = std::chrono::steady_clock::now();; std::this_thread::sleep_until(next += FrameTime))
        Frame::Step(std::chrono::duration<double>(FrameTime).count());
}
