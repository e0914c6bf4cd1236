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
#include "sample/server/local_servers.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

#include <fstream>
#include <unistd.h>

// What the measures of whole screens share. Times are milliseconds of work; without a window nothing is drawn.

inline void EnterSampleWorld()
{
    Game::Install();
    BMAuth::Unsaved().selectLanguage = ToInt(Language::English);
    SampleWorld::InstallPacks();
    SampleWorld::LoadTables();
    BMPopupBox::StartGame();
}

// Measures in the sample world, with a window if it is to be drawn.
template<class Measure> void InSampleWorld(benchmark::State& state, bool isDrawn, Measure measure)
{
    if (isDrawn && !Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        EnterSampleWorld();
        measure();
    }
    Window::Close();
}

// The same for the veteran, who has signed in with the servers of this process.
template<class Measure> void AsVeteran(benchmark::State& state, bool isDrawn, Measure measure)
{
    InSampleWorld(state, isDrawn, [&] {
        LocalServers servers;
        servers.SignIn(Server::PlayerKind::Veteran);
        if constexpr (std::invocable<Measure, LocalServers&>)
            measure(servers);
        else
            measure();
    });
}

// For a measure that reports its figures itself.
inline void Once(benchmark::internal::Benchmark* measure)
{
    measure->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();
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

template<class Scene> double TimedSceneChange(Scene scene)
{
    double work = TimedStep([scene] { BMScene::LoadScene(scene, {.stack = false, .refresh = true}); });
    while (BMScene::isMoveScene())
        work += TimedStep();
    return work;
}

// The time that so many percent of the frames stay below.
inline double TimeOfPercent(std::vector<double> times, std::size_t percent)
{
    std::ranges::sort(times);
    return times[times.size() * percent / 100];
}

constexpr double BytesOfMegabyte = 1024 * 1024;

inline double ResidentMegabytes()
{
    std::size_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / BytesOfMegabyte;
}

inline void ReportFrames(benchmark::State& state, const std::vector<double>& times)
{
    state.counters["median"] = TimeOfPercent(times, 50);
    state.counters["95 % of frames"] = TimeOfPercent(times, 95);
    state.counters["worst frame"] = std::ranges::max(times);
}
