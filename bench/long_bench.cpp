#include "bench/screen_measures.h"
#include "engine/core/device_clock.h"
#include "tools/viewer/device.h"
#include "tools/viewer/tapper.h"

#include <sys/resource.h>

// These take from a minute to an hour, so they run only when a filter names them.
namespace {

// The tapper plays for an hour of the game's clock, so it gets equally far on a busy machine. The servers run in this process,
// and count towards its memory. The pictures of the scene on show come and go, so growth is told by the lean moments; the very
// leanest are those when the player has signed out.
void LongPlay(benchmark::State& state)
{
    // With threads the software rasteriser keeps pictures that were freed, until it is as busy again. No graphics card does.
    setenv("LP_NUM_THREADS", "0", /*overwrite=*/1);
    if (!Window::Open({.offscreen = true}))
        return state.SkipWithError("no OpenGL ES");
    for (const Sandbox sandbox; auto _ : state) {
        const CommandLine line{.name = "MenuScenePrefab", .tapSeed = 1};
        Device device(line, line.name);
        Tapper::Experience experience;
        Tapper tapper(device, line, experience);
        const DateTime began = DeviceClock::Now();
        double most = 0;
        std::vector<std::vector<double>> tenMinutes;
        const auto goesOn = [&] {
            const auto minutes = std::size_t((DeviceClock::Now() - began).TotalMinutes());
            const double now = ResidentMegabytes();
            most = std::max(most, now);
            tenMinutes.resize(minutes / 10 + 1, {now});
            tenMinutes.back().push_back(now);
            return minutes < 60;
        };
        std::vector<std::string> faults;
        while (faults.empty() && goesOn())
            faults = tapper.Run(goesOn);
        if (!faults.empty()) {
            state.SkipWithError(faults.front().c_str());
            break;
        }
        state.counters["memory after an hour"] = TimeOfPercent(tenMinutes[5], 95);
        state.counters["peak"] = most;
        state.counters["growth after ten minutes"] = TimeOfPercent(tenMinutes[5], 10) - TimeOfPercent(tenMinutes[1], 10);
    }
    state.SetLabel("memory after an hour 400 MB, growth after ten minutes 10 MB");
    Window::Close();
}

double ProcessorSecondsOfChildren()
{
    rusage usage{};
    getrusage(RUSAGE_CHILDREN, &usage);
    const auto seconds = [](const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) / 1e6; };
    return seconds(usage.ru_utime) + seconds(usage.ru_stime);
}

// As ./play builds it, into the folder "play" there, but without the compiler's cache. Needs the repository's root, where
// ./play goes.
void BuildGame(const std::string& folder)
{
    const std::string command =
        fmt::format("CCACHE_DISABLE=1 BUILD='{}' bash -ec 'source tools/prepare.sh; build play aldervane' > /dev/null", folder);
    if (std::system(command.c_str()) != 0)
        throw std::runtime_error("the game's build has failed");
}

std::size_t LinesOfProgram()
{
    std::size_t lines = 0;
    for (const char* folder : {"engine", "src"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) {
                const std::string text = Files::Read(entry.path().string()).value_or("");
                lines += std::size_t(std::ranges::count(text, '\n'));
            }
    return lines;
}

// The processors' time, shared by all cores, so it is the wait if nothing else runs.
void LongBuild(benchmark::State& state)
{
    const std::string folder = Files::ProgramFolder() + "/clean";
    for (auto _ : state) {
        Files::Delete(folder);
        const double began = ProcessorSecondsOfChildren();
        BuildGame(folder);
        const double seconds = (ProcessorSecondsOfChildren() - began) / std::thread::hardware_concurrency();
        state.counters["a line"] = seconds * 1000 / double(LinesOfProgram());
        Files::Delete(folder);
    }
    state.SetLabel("a line 1 ms");
}

void LongRebuildOfOneScreen(benchmark::State& state)
{
    const std::string folder = Files::ProgramFolder() + "/..";
    BuildGame(folder);
    for (auto _ : state) {
        state.PauseTiming();
        std::filesystem::last_write_time("src/screens/dialogs/popupbox_confirm.cpp",
                                         std::filesystem::file_time_type::clock::now());
        state.ResumeTiming();
        BuildGame(folder);
    }
    state.SetLabel("5000 ms");
}

BENCHMARK(LongPlay)->Apply(Once);
BENCHMARK(LongBuild)->Apply(Once);
BENCHMARK(LongRebuildOfOneScreen)->Unit(benchmark::kMillisecond)->Iterations(3)->UseRealTime();

} // namespace
