/*
 * Measures the sample servers from one request up to a crowd: a request with its commit inside
 * this process, the way from the start button to the hub, and two hundred bots that ask in turns
 * or at once. The last two talk to a ServerProcess and wait in PassUntil, which steps the frames
 * itself on the calling thread until a condition holds. It gives up after 30 seconds, which keeps
 * a silent server from holding up the run.
 */
#include "account/auth.h"
#include "account/server_info.h"
#include "app/game.h"
#include "base/enums/auth_type.h"
#include "base/enums/nation.h"
#include "base/settings.h"
#include "bench/sandbox.h"
#include "content/patch/asset_path.h"
#include "content/patch/patch_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "data/player/possessions/units.h"
#include "engine/platform/window.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/transport/message.h"
#include "sample/server/content_server.h"
#include "sample/server/core/database.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/sample_servers.h"
#include "sample/server/sample_world.h"
#include "sample/server/server_process.h"
#include "tools/bots/bot_test.h"
#include "tools/bots/game_server_bot.h"

#include <benchmark/benchmark.h>

#include <thread>

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr double ClientFrameSeconds = 1.0 / 60;
// PassUntil looks at its condition once a frame, so this is how coarse its waits are: 1 ms for
// bots that must ask on time, 16.7 ms for the client.
constexpr double BotFrameSeconds = 0.001;
constexpr double LongestWait = 30;

double SecondsSince(SteadyClock::time_point start)
{
    return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

// Frames at their real pace. Throws when the wait grows too long.
void PassUntil(double frameSeconds, const std::function<bool()>& condition)
{
    const auto start = SteadyClock::now();
    while (!condition()) {
        if (SecondsSince(start) > LongestWait)
            throw std::runtime_error("the servers do not answer");
        // Taken before the step, so that its work counts into the frame: a step of 5 ms leaves
        // 11.7 ms of a client frame to sleep. After too long a step the sleep returns at once.
        const auto next = SteadyClock::now() + std::chrono::duration<double>(frameSeconds);
        Frame::Step(frameSeconds);
        std::this_thread::sleep_until(next);
    }
}

void EnterWorld()
{
    BMAuth::Unsaved().selectNationID = BMAuth::Unsaved().selectLanguage = ToInt(Nation::US);
    BMString::LoadBuildStringInfoScript();
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
}

// What a level-up does: the veteran is read from the file, pays, grows, is compared, told and written.
void RequestWithCommit(benchmark::State& state)
{
    using namespace Server;
    // Locals end in reverse order: the servers before the database they use, and the database
    // before Sandbox deletes the folder with its file.
    const Sandbox sandbox;
    EnterWorld();
    Database database(Files::DataFolder() + "/world.sqlite");
    SampleServers servers(database);
    std::int32_t veteran = 0;
    servers.Run([&] { veteran = CreateAccount(PlayerKind::Veteran); });

    for (auto _ : state) {
        servers.Run([&] {
            const Visit visit(veteran);
            Pay(ResourceType::Gold, -1, 1);
            // Flips the lowest bit, so a level 30 goes to 31 and back. There is a change to tell
            // and write in each iteration, yet the level does not climb with their number.
            OwnHero(BMUserInfo::GetUnitList().front()->UID)->Level ^= 1;
            Message reply;
            WriteFilled(reply, TypeOf<BRCheckServerInfo>::info, Changes().Get());
        });
    }
    state.SetLabel("5 ms");
}

// Leaves a returning veteran before the sign-in scene's start button, with servers on real sockets.
void WaitAtStart(const ContentServer& content, const ServerProcess& servers)
{
    Game::Install();
    EnterWorld();
    BMPopupBox::StartGame();
    Settings::Current().contentHost = content.Address();
    BMAssetPath::SetSourceAssetBundleURL({.cdninfo = Settings::Current().bromserverInfo.testCdn});
    BMServerInfo::centerInfo() = {{ToInt(Nation::US), Server::Realm::Host, servers.CenterPort()}};
    BMAuth::GuestLoginSign();
    BMAuth::SetCurrentAuth(AuthType::GuestAuth);
    BMAuth::Unsaved().selectServerGroup = ToInt(Server::PlayerKind::Veteran);
    BMAuth::Unsaved().skipScenario = 1;
}

// The waits for the servers pass at 60 frames a second. The change of scene costs its work, but not the time of its fades.
void StartToHub(benchmark::State& state)
{
    if (!Window::Open({.offscreen = true, .isSeen = false}))
        return state.SkipWithError("no OpenGL ES");
    {
        // The inner block ends before Window::Close, so Sandbox shuts the frames down while the
        // window is still open.
        const Sandbox sandbox;
        const ContentServer content(SampleWorld::CdnFolder());
        const ServerProcess servers(Files::DataFolder() + "/world");
        WaitAtStart(content, servers);
        BMUserInfo::initPlayRand();

        for (auto _ : state) {
            BMScene::LoadScene(SceneType::EAuth, {.stack = false, .refresh = true});
            // The tap is part of the condition: once the scene stands it is tried each frame,
            // until the button takes it.
            PassUntil(ClientFrameSeconds, [] { return !BMScene::isMoveScene() && SimulatedInput::TapNamed("TouchToStart"); });
            const auto pressed = SteadyClock::now();
            PassUntil(ClientFrameSeconds, BMScene::isMoveScene);
            // Each step tells the scene that a second has passed, without sleeping, so fades run
            // out in few frames and leave only their work in the time.
            while (BMScene::isMoveScene())
                Frame::Step(1);
            Window::ReadFrame();
            state.SetIterationTime(SecondsSince(pressed));
        }
    }
    Window::Close();
    state.SetLabel("500 ms");
}

// The answers that the bots have had.
struct Answers {
    void Await(BRNetGameServerBotTest& bot)
    {
        // The clock starts when the handler is set, so Await has to come right before the request.
        bot.stub->CheckServerInfoAck = [this, asked = SteadyClock::now()](std::int32_t error, const auto&...) {
            seconds.push_back(SecondsSince(asked));
            refused += error != 0;
            return true;
        };
    }

    std::vector<double> seconds;
    int refused = 0;
};

// All sign in at once with new accounts, and then each asks once a second: in turns, or all in the same frame.
void Bots(benchmark::State& state, bool askAtOnce)
{
    constexpr std::size_t Count = 200, Rounds = 5;
    const Sandbox sandbox;
    const ServerProcess servers(Files::DataFolder() + "/world");
    const auto harness = Scene::Root().AddChild("BotTest")->Add<BotTest>();
    harness->centerserverhost = Server::Realm::Host;
    harness->centerserverport = servers.CenterPort();
    harness->deviceName = "bot";

    harness->CreateClient(Count);
    PassUntil(BotFrameSeconds, [&] { return harness->listGameServer.size() == Count; });
    PassUntil(BotFrameSeconds, [signedIn = SteadyClock::now()] { return SecondsSince(signedIn) > 1; });

    Answers answers;
    for (auto _ : state) {
        const auto first = SteadyClock::now();
        for (std::size_t i = 0; i < Count * Rounds; ++i) {
            // Either way a bot asks once a second. Request 450 is due at 450 / 200 = 2.25 s in
            // turns, and at (450 - 50) / 200 = 2 s when the whole round goes at once.
            const double due = static_cast<double>(askAtOnce ? i - i % Count : i) / Count;
            PassUntil(BotFrameSeconds, [&] { return SecondsSince(first) >= due; });
            const auto bot = harness->listGameServer[i % Count];
            answers.Await(*bot);
            bot->proxy.CheckServerInfoReq();
        }
        PassUntil(BotFrameSeconds, [&] { return answers.seconds.size() >= Count * Rounds; });
        std::ranges::sort(answers.seconds);
        // Index 990 of 1000 sorted answers, with 990 as quick or quicker before it, turned from
        // seconds into the label's milliseconds.
        state.counters["99 % of answers"] = answers.seconds[answers.seconds.size() * 99 / 100] * 1000;
    }
    state.counters["refused"] = answers.refused;
    state.SetLabel("99 % of answers 100 ms, refused 0");
}

BENCHMARK(RequestWithCommit)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(StartToHub)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);
// One iteration, because the answers are not cleared in between: a second one would find its 1000
// already there and not wait.
BENCHMARK_CAPTURE(Bots, InTurns, false)->Iterations(1);
BENCHMARK_CAPTURE(Bots, AllAtOnce, true)->Iterations(1);

} // namespace
