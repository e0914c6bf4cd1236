#include "account/auth.h"
#include "app/game.h"
#include "base/records/social/br_chat_info.h"
#include "content/texts/language.h"
#include "engine/core/files.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/core/handler.h"
#include "sample/server/local_servers.h"
#include "sample/server/sample_screens.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

namespace {

constexpr int LinesASecond = 20;
constexpr int LinesAMinute = 60 * LinesASecond;
constexpr int Minutes = 10;

void PassSeconds(int seconds)
{
    for (int frame = 0; frame < seconds * LinesASecond; ++frame)
        Frame::Step(1.0 / LinesASecond);
}

// The milliseconds of a frame in which a line arrives through the session, and is laid out and drawn.
double HearAMinute(LocalServers& servers)
{
    const auto start = std::chrono::steady_clock::now();
    for (int number = 0; number < LinesAMinute; ++number) {
        const auto line = Ref<BRChatInfo>::Of({.ChatType = 0,
                                               .ChannelID = 1,
                                               .RepresentProfile = 1 + number % 8,
                                               .Nickname = "Fenn",
                                               .ChatMsg = fmt::format("Who comes along to raid number {}?", number)});
        servers.Run([&, listener = BMUserInfo::State().AccountID] { Server::Tell(listener).NewChatNot(line); });
        Frame::Step(1.0 / LinesASecond);
        Window::Present();
    }
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / LinesAMinute;
}

// The large chat over the hub receives 20 lines a second for ten minutes.
void ChatUnderAFlood(benchmark::State& state)
{
    std::string folder = std::filesystem::temp_directory_path() / "aldervane-bench-XXXXXX";
    if (!Window::Open({.offscreen = true}) || !mkdtemp(folder.data()))
        return state.SkipWithError("no OpenGL ES, or no temporary folder");
    Files::SetDataFolder(folder);
    Game::Install();
    BMAuth::State().selectLanguage = ToInt(Language::English);
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    LocalServers servers;
    servers.SignIn(Server::PlayerKind::Veteran);
    SampleScreens::Open("EMenu");
    for (const char* button : {"OpenChat", "SizeUpBtn"}) {
        PassSeconds(3);
        BMPopupBox::CloseAllPopupBox();
        Scene::Root().FindBelow(button)->Get<Button>()->Press();
    }

    for (auto _ : state) {
        state.counters["first_minute_ms"] = HearAMinute(servers);
        state.counters["first_objects"] = double(Scene::Root().Tree().size());
        for (int minute = 1; minute < Minutes; ++minute)
            state.counters["last_minute_ms"] = HearAMinute(servers);
        state.counters["last_objects"] = double(Scene::Root().Tree().size());
    }
    state.SetLabel("limit: the last minute as the first");

    servers.Stop();
    Frame::ShutDown();
    Window::Close();
    Files::Delete(folder);
}

BENCHMARK(ChatUnderAFlood)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

} // namespace
