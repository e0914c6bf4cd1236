#include "account/auth.h"
#include "app/game.h"
#include "bench/sandbox.h"
#include "content/texts/language.h"
#include "data/player/possessions/units.h"
#include "engine/platform/window.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/local_servers.h"
#include "sample/server/sample_world.h"
#include "widgets/team/party_editor.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr int Heroes = 500;
constexpr int MeasuredFrames = 10 * 60;
constexpr int FramesBetweenTaps = 45;
constexpr float ScrollSpeed = 1500;

double TimedStep(const std::function<void()>& before = [] {})
{
    const auto began = std::chrono::steady_clock::now();
    before();
    Frame::Step(FrameSeconds);
    if (Window::IsOpen())
        Window::Present();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count();
}

void MakeUpHeroes()
{
    const auto owned = BMUserInfo::GetUnitList();
    for (std::size_t i = owned.size(); i < Heroes; ++i) {
        const auto hero = owned[i % owned.size()].Clone();
        hero->UID = 1'000'000 + static_cast<std::int64_t>(i);
        hero->Level = 1 + static_cast<std::int32_t>(i % 40);
        BMUserInfo::AddUnit(hero);
    }
}

// All the work up to a full list, in milliseconds.
double OpenScreen()
{
    double work = TimedStep([] { BMScene::LoadScene(SceneType::EDungeonTeamSetting, /*stack=*/false, /*refresh=*/true); });
    while (BMScene::isMoveScene())
        work += TimedStep();
    for (const auto screen = Scene::Root().GetBelow<PartyEditor>(); std::ssize(screen->miniProfileScrollView->item) < Heroes;)
        work += TimedStep();
    return work;
}

// The list scrolls, and a hero leaves and joins in turn. Without a window nothing is drawn.
void TeamScreen(benchmark::State& state, bool isDrawn)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        Game::Install();
        BMAuth::State().selectLanguage = ToInt(Language::English);
        SampleWorld::InstallPacks();
        SampleWorld::LoadTables();
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        MakeUpHeroes();
        const double first = OpenScreen();
        const double again = OpenScreen();
        if (!isDrawn) {
            state.counters["first_open_ms"] = first;
            state.counters["open_again_ms"] = again;
        }

        const auto screen = Scene::Root().GetBelow<PartyEditor>();
        const std::int64_t tapped = screen->Slots().front()->UnitUID;
        std::vector<double> times;
        for (int frame = 0; frame < MeasuredFrames; ++frame) {
            times.push_back(TimedStep([&] {
                screen->miniProfileScrollView->scrollRect->SetVelocity({-ScrollSpeed, 0});
                if (frame % FramesBetweenTaps == 0)
                    screen->OnClickChangeUnit(tapped);
            }));
        }
        std::ranges::sort(times);
        state.counters["median_ms"] = times[times.size() / 2];
        state.counters["p95_ms"] = times[times.size() * 95 / 100];
        state.counters["worst_ms"] = times.back();
    }
    state.SetLabel(isDrawn ? "limit: p95 16.7 ms" : "limits: p95 1 ms, first opening 250 ms, again 100 ms");
    Window::Close();
}

BENCHMARK_CAPTURE(TeamScreen, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK_CAPTURE(TeamScreen, NotDrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
