/*
 * Measures the hero screens of a player with very many heroes. One benchmark opens the list twice,
 * sorts it and pages through the details without drawing being its subject; the other scrolls the
 * list steadily. Openings are sums of frames, while presses report their worst frame.
 */
#include "bench/screen_measures.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

namespace {

constexpr int Heroes = 900;
constexpr int ScrolledFrames = 20 * 60;
// About 42 units a frame at 60 frames a second.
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
    // The change of scene may end with the list still empty, so steps are added until its first
    // cells are there.
    double work = TimedSceneChange(SceneType::EUnitList);
    while (Scene::Root().GetBelow<UnitLongProfileScrollView>()->item.empty())
        work += TimedStep();
    return work;
}

void HeroScreensWork(benchmark::State& state)
{
    AsVeteran(state, false, [&] {
        MakeUpHeroes(Heroes);
        state.counters["first opening"] = OpenList();
        state.counters["opening again"] = OpenList();
        // Its time is not reported; it only comes before the two sorting presses.
        TimedPress("SortFilterBtn");
        state.counters["sorting by level"] = TimedPress("SortLevelBtn");
        state.counters["sorting by attack"] = TimedPress("SortAtkBtn");

        // In this order each page shows another hero.
        BMUserInfo::State().SortUnitInfo.clear();
        for (const auto& hero : BMUserInfo::GetUnitList())
            BMUserInfo::State().SortUnitInfo.push_back(hero->UID);
        // Set before the scene opens, so that the paging starts at the head of the list.
        BMUserInfo::State().SelectUnitUID = BMUserInfo::State().SortUnitInfo.front();
        TimedSceneChange(SceneType::EUnitDetail);
        double worst = 0;
        for (int page = 0; page < Pages; ++page)
            worst = std::max(worst, TimedPress("NextUnitBtn"));
        state.counters["worst page"] = worst;
    });
    state.SetLabel("opening again 100 ms, sorting by level 10 ms, sorting by attack 10 ms, worst page 33 ms");
}

void HeroListScrolls(benchmark::State& state)
{
    AsVeteran(state, true, [&] {
        MakeUpHeroes(Heroes);
        OpenList();
        const auto list = Scene::Root().GetBelow<UnitLongProfileScrollView>();
        std::vector<double> times;
        // The speed is set anew in every one of the 1200 frames, so the scrolling does not die
        // away between them.
        for (int frame = 0; frame < ScrolledFrames; ++frame)
            times.push_back(TimedStep([list] { list->scrollRect->SetVelocity({0, ScrollSpeed}); }));
        state.counters["cards"] = double(list->item.size());
        ReportFrames(state, times);
    });
    state.SetLabel("95 % of frames 16.7 ms");
}

BENCHMARK(HeroScreensWork)->Apply(Once);
BENCHMARK(HeroListScrolls)->Apply(Once);

} // namespace
