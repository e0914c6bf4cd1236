#include "bench/screen_measures.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "sample/server/local_servers.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

namespace {

constexpr int Heroes = 900;
constexpr int ScrolledFrames = 20 * 60;
constexpr float ScrollSpeed = 2500;
constexpr int FramesOfStep = 20; // until a button takes the next press
constexpr int Pages = 20;

// The worst of the frames in which a press is worked off.
double TimedPress(std::string_view name)
{
    double worst = TimedStep([name] { Scene::Root().FindBelow(name)->Get<Button>()->Press(); });
    for (int frame = 0; frame < FramesOfStep; ++frame)
        worst = std::max(worst, TimedStep());
    return worst;
}

double OpenList()
{
    double work = TimedSceneChange(SceneType::EUnitList);
    while (Scene::Root().GetBelow<UnitLongProfileScrollView>()->item.empty())
        work += TimedStep();
    return work;
}

void SignInWithManyHeroes(LocalServers& servers)
{
    servers.SignIn(Server::PlayerKind::Veteran);
    MakeUpHeroes(Heroes);
}

void HeroScreensWork(benchmark::State& state)
{
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        SignInWithManyHeroes(servers);
        state.counters["first_open_ms"] = OpenList();
        state.counters["open_again_ms"] = OpenList();
        TimedPress("SortFilterBtn");
        state.counters["sort_by_level_ms"] = TimedPress("SortLevelBtn");
        state.counters["sort_by_attack_ms"] = TimedPress("SortAtkBtn");

        // In this order each page shows another hero.
        BMUserInfo::State().SortUnitInfo.clear();
        for (const auto& hero : BMUserInfo::GetUnitList())
            BMUserInfo::State().SortUnitInfo.push_back(hero->UID);
        BMUserInfo::State().SelectUnitUID = BMUserInfo::State().SortUnitInfo.front();
        TimedSceneChange(SceneType::EUnitDetail);
        double worst = 0;
        for (int page = 0; page < Pages; ++page)
            worst = std::max(worst, TimedPress("NextUnitBtn"));
        state.counters["worst_page_ms"] = worst;
    }
    state.SetLabel("limits: opening 100 ms, sorting 10 ms, paging 33 ms");
}

void HeroListScrolls(benchmark::State& state)
{
    if (!Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        LocalServers servers;
        SignInWithManyHeroes(servers);
        OpenList();
        const auto list = Scene::Root().GetBelow<UnitLongProfileScrollView>();
        std::vector<double> times;
        for (int frame = 0; frame < ScrolledFrames; ++frame)
            times.push_back(TimedStep([list] { list->scrollRect->SetVelocity({0, ScrollSpeed}); }));
        state.counters["cards"] = double(list->item.size());
        ReportFrames(state, std::move(times));
    }
    state.SetLabel("limit: p95 16.7 ms");
    Window::Close();
}

BENCHMARK(HeroScreensWork)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
BENCHMARK(HeroListScrolls)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

} // namespace
