/*
 * Times two parts of a launch: the loading of the tables, and the way from opening the window to
 * the sign-in scene. For the first, LargeWorld lays enlarged tables into the packs; one measure
 * loads them as the program does, while its peer only takes out the texts and walks through them
 * with simdjson, which gives the first a yardstick. For the second, StartUp runs the program
 * against a ContentServer in this process.
 */
#include "app/game.h"
#include "base/settings.h"
#include "bench/sandbox.h"
#include "content/assets/asset.h"
#include "content/patch/patch_info.h"
#include "content/tables/table_loader.h"
#include "engine/core/coding/cipher.h"
#include "engine/core/files.h"
#include "engine/core/numbers.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "sample/server/content_server.h"
#include "sample/server/sample_world.h"
#include "screens/startup/resource_update_scene.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <filesystem>
#include <thread>

namespace {

using SteadyClock = std::chrono::steady_clock;

// The sample world with every table repeated until all have 50,000 rows.
class LargeWorld : Sandbox {
public:
    struct Table {
        TablePack pack;
        std::string asset;
    };

    LargeWorld()
    {
        // The Sandbox base is built first, so the data folder is set by now. FindTables must come
        // before CountRows, which goes through the list it fills.
        SampleWorld::InstallPacks();
        FindTables();
        const std::size_t sampleRows = CountRows();
        for (const auto& [pack, asset] : tables) {
            const JsonDocument table(pack.Text(asset));
            // The division rounds up: 1200 sample rows need 42 copies, which make 50,400. Tables
            // left out here keep their one copy, so the sum can come out lower and is counted
            // again below.
            if (table.Root().IsList() && asset != TableKeyedByName)
                SampleWorld::LayTable(pack, asset, Repeated(table.Root(), (WantedRows + sampleRows - 1) / sampleRows));
        }
        rows = CountRows();
    }

    std::vector<Table> tables;
    std::size_t rows = 0;

private:
    static constexpr std::size_t WantedRows = 50'000;
    // Repeated makes keys differ by moving numbers, which does nothing for a key that is a name.
    static constexpr std::string_view TableKeyedByName = "ScenePreLoadAssetBundleList";
    // The ids of a table have to lie closer together than this, or copies would meet. A copy has
    // the same shift in each table, so id 1005 and a reference to it both become 10,001,005 in the
    // second copy.
    static constexpr std::int64_t IdsOfOneCopy = 10'000'000;

    void FindTables()
    {
        std::vector<std::string> assets;
        Owner listening;
        BMAsset::OnLoadTextAsset().Subscribe(&listening, [&](const std::string& asset) { assets.push_back(asset); });
        SampleWorld::LoadTables();
        // The callback gives no pack, so the asset is looked for in four. One found in two of them
        // makes two entries, one found in none is dropped.
        for (const std::string& asset : assets)
            for (const TablePack& pack : {ResourceTables, DungeonTables, UnitTables, TablePack{"script/string", false}})
                if (Pack::Find(pack.name)->Has(asset + ".json"))
                    tables.push_back({pack, asset});
    }

    std::size_t CountRows() const
    {
        std::size_t count = 0;
        for (const auto& [pack, asset] : tables)
            if (const JsonDocument table(pack.Text(asset)); table.Root().IsList())
                count += table.Root().Items().size();
        return count;
    }

    // The numbers of named texts come close to the greatest there is, so they are moved down.
    static std::int64_t Moved(std::int64_t id, std::int64_t shift) { return id > 1'000'000'000 ? id - shift : id + shift; }

    // In each copy all whole numbers are moved, so that no key repeats.
    static std::string Repeated(Json table, std::size_t copies)
    {
        std::vector<std::string> rows;
        for (std::int64_t shift = 0; shift < static_cast<std::int64_t>(copies) * IdsOfOneCopy; shift += IdsOfOneCopy)
            for (const Json row : table.Items()) {
                std::vector<std::string> members;
                for (const auto& [key, value] : row.Members()) {
                    // Parsed from the printed form, so a whole number is moved whatever it means,
                    // while words and fractions go back as they were.
                    const auto whole = ParseInt64(value.Print());
                    members.push_back(
                        fmt::format("\"{}\":{}", key, whole ? std::to_string(Moved(*whole, shift)) : value.Print()));
                }
                rows.push_back(fmt::format("{{{}}}", fmt::join(members, ",")));
            }
        return fmt::format("[{}]", fmt::join(rows, ","));
    }
};

// The on-demand parser decodes a value when it is asked for, so this asks for each key, string and
// number; otherwise the peer would leave out much of the work.
void Walk(simdjson::ondemand::value value)
{
    using enum simdjson::ondemand::json_type;
    const simdjson::ondemand::json_type type = value.type();
    if (type == array) {
        for (simdjson::ondemand::value item : value.get_array())
            Walk(item);
    } else if (type == object) {
        for (auto member : value.get_object()) {
            benchmark::DoNotOptimize(member.unescaped_key().value());
            Walk(member.value());
        }
    } else if (type == string) {
        benchmark::DoNotOptimize(value.get_string().value());
    } else if (type == number) {
        benchmark::DoNotOptimize(value.get_number().value());
    }
}

// With "unzip" this and its peer also take the texts out of their packs each time.
void LoadAllTables(benchmark::State& state)
{
    const LargeWorld world;
    for (auto _ : state) {
        if (state.range(0))
            BMAssetBundle::ReleaseReference();
        SampleWorld::LoadTables();
    }
    // The suffix picks the run of the peer with the same argument, unzip:1 against unzip:1. The
    // text has to match the name under which the peer is registered.
    state.SetLabel(fmt::format("2 x LoadAllTablesPeerDecryptAndWalk/unzip:{}", state.range(0)));
}
BENCHMARK(LoadAllTables)->ArgName("unzip")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void LoadAllTablesPeerDecryptAndWalk(benchmark::State& state)
{
    const LargeWorld world;
    simdjson::ondemand::parser parser;
    for (auto _ : state) {
        if (state.range(0))
            BMAssetBundle::ReleaseReference();
        for (const auto& [pack, asset] : world.tables) {
            // simdjson may read past the end of the text and needs this padded copy, which must
            // outlive the document.
            const simdjson::padded_string text(pack.Text(asset));
            auto document = parser.iterate(text);
            Walk(document.get_value());
        }
    }
}
BENCHMARK(LoadAllTablesPeerDecryptAndWalk)->ArgName("unzip")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

// Draws 60 frames a second, as the program does.
void RunUntil(const std::function<bool()>& condition)
{
    constexpr std::chrono::duration<double> FrameTime(1.0 / 60);
    while (!condition()) {
        const auto next = SteadyClock::now() + FrameTime;
        Frame::Step(FrameTime.count());
        Window::Present();
        std::this_thread::sleep_until(next);
    }
}

// From the opening of the window to the sign-in scene, with the intro cut short. Answers when the first picture stood.
SteadyClock::time_point StartUp(const ContentServer& server)
{
    Window::Open({.offscreen = true});
    Settings::Current().contentHost = server.Address();
    Game::Install();
    Game::Launch();
    RunUntil([] { return !Scene::IsChanging(); });
    const auto firstPicture = SteadyClock::now();

    Scene::Root().FindBelow("Intro")->Show(false);
    Scene::Root().GetBelow<ResourceUpdateScene>()->StartResourceUpdate();
    RunUntil([] { return Scene::Name().starts_with("AuthScene"); });
    return firstPicture;
}

void StartUpWithEverythingOnDisk(benchmark::State& state)
{
    ContentServer server(SampleWorld::CdnFolder());
    const PatchVersionInfo row{.version = "1.0.0", .devicetype = "AOS", .server = 2, .cdninfo = server.Address() + "/content/"};
    server.Put("/aldervane/patchinfo/real_patchinfo100.json", ToJson(CDNPathInfo{{Ref<PatchVersionInfo>::Of(row)}}));
    Sandbox sandbox;
    // This untimed start brings the content into the sandbox's folder. Relaunch does not empty the
    // folder, so the timed starts find it there.
    StartUp(server);

    for (auto _ : state) {
        sandbox.Relaunch();
        Window::Close();
        const auto launch = SteadyClock::now();
        const auto firstPicture = StartUp(server);
        state.SetIterationTime(std::chrono::duration<double>(SteadyClock::now() - launch).count());
        // Overwritten in each iteration, so the table shows the first picture of the last of the
        // three starts.
        state.counters["first picture"] = std::chrono::duration<double, std::milli>(firstPicture - launch).count();
    }
    state.SetLabel("1000 ms, first picture 500 ms");
    // Done by hand, because the Sandbox's destructor would shut the frames down only after the
    // window is closed.
    sandbox.Relaunch();
    Window::Close();
}
BENCHMARK(StartUpWithEverythingOnDisk)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

} // namespace
