/*
 * Times how long the five content loaders take, one after another, each run to its end. The packs
 * are installed once before the timed loop, and the managers are reset and the folder deleted
 * after it.
 */
#include "data/rules/dungeons/content_loader.h"
#include "data/rules/guild/guild_loader.h"
#include "data/rules/heart_heater/heart_heater_loader.h"
#include "data/rules/missions/mission_loader.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"
#include "engine/flow/sequence.h"
#include "sample/server/sample_world.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {

// All tables of contents, missions, achievements, the heart heater and guilds, from packs that are on the device.
void LoadContentTables(benchmark::State& state)
{
    // The fresh GUID gives each run a folder of its own, so deleting it at the end touches no
    // other run.
    const auto folder = std::filesystem::temp_directory_path() / ("aldervane-bench-" + NewGuid());
    Files::SetDataFolder(folder);
    SampleWorld::InstallPacks();

    for (auto _ : state) {
        RunToEnd(BMContents::LoadDungeonInfo());
        RunToEnd(BMMission::LoadMissionInfo());
        RunToEnd(BMMissionAchievement::LoadMissionInfo());
        RunToEnd(BMHeartHeater::LoadScript());
        RunToEnd(BMGuild::LoadGuildInfo());
    }
    state.SetLabel("150 ms");

    ResetManagers();
    Files::Delete(folder);
}
BENCHMARK(LoadContentTables)->Unit(benchmark::kMillisecond);

} // namespace
