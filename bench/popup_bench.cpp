#include "account/auth.h"
#include "app/game.h"
#include "content/texts/language.h"
#include "engine/core/files.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/examples/examples.h"
#include "sample/server/local_servers.h"
#include "sample/server/sample_screens.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr int FramesToClose = 10;

void Step()
{
    Frame::Step(FrameSeconds);
    Window::Present();
}

// The whole frame in which a popup that has been seen before is made, filled, laid out and drawn over the blurred screen.
void OpenPopup(benchmark::State& state, EPopupboxType type)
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
    SampleScreens::Open(EnumName(type));
    Step();

    const auto example = Examples::Of(type).front();
    for (auto _ : state) {
        state.PauseTiming();
        BMPopupBox::ClosePopupBox(type);
        for (int frame = 0; frame < FramesToClose; ++frame)
            Step();
        state.ResumeTiming();

        BMPopupBox::ShowPopupBox(type, example.argument());
        Step();
    }
    state.SetLabel("limit: 16.7 ms");

    servers.Stop();
    Frame::ShutDown();
    Window::Close();
    Files::Delete(folder);
}

BENCHMARK_CAPTURE(OpenPopup, YesNo, EPopupboxType::PopupboxYesNo)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(OpenPopup, Materials, EPopupboxType::PopupboxMaterialConfirm)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
