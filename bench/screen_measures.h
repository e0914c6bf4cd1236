#pragma once

#include "account/auth.h"
#include "app/game.h"
#include "bench/sandbox.h"
#include "content/texts/language.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/platform/window.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

// What the measures of whole screens share. Times are milliseconds of work; without a window nothing is drawn.

inline void EnterSampleWorld()
{
    Game::Install();
    BMAuth::State().selectLanguage = ToInt(Language::English);
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    BMPopupBox::StartGame();
}

inline void MakeUpHeroes(std::size_t count)
{
    const auto owned = BMUserInfo::GetUnitList();
    for (std::size_t i = owned.size(); i < count; ++i) {
        const auto hero = owned[i % owned.size()].Clone();
        hero->UID = 1'000'000 + static_cast<std::int64_t>(i);
        hero->Level = 1 + static_cast<std::int32_t>(i % 40);
        BMUserInfo::AddUnit(hero);
    }
}

inline double TimedStep(const std::function<void()>& before = [] {})
{
    const auto began = std::chrono::steady_clock::now();
    before();
    Frame::Step(1.0 / 60);
    if (Window::IsOpen())
        Window::Present();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count();
}

inline double TimedSceneChange(SceneType scene)
{
    double work = TimedStep([scene] { BMScene::LoadScene(scene, /*stack=*/false, /*refresh=*/true); });
    while (BMScene::isMoveScene())
        work += TimedStep();
    return work;
}

inline void ReportFrames(benchmark::State& state, std::vector<double> times)
{
    std::ranges::sort(times);
    state.counters["median_ms"] = times[times.size() / 2];
    state.counters["p95_ms"] = times[times.size() * 95 / 100];
    state.counters["worst_ms"] = times.back();
}
