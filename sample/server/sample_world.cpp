/*
 * Puts a client's packs and tables in place from the folder beside the program. InstallPacks links
 * the files to where a patch would have put them, and the tables are then loaded from there.
 * LoadTables notes which step reads which table, and ReloadTable goes by those notes, so it works
 * only after a load. LayTable changes a pack on the disk alone; ReloadTable brings the change into
 * memory.
 */
#include "sample/server/sample_world.h"

#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/patch/catalog.h"
#include "content/tables/general_tables.h"
#include "content/tables/table_cipher.h"
#include "content/tables/table_loader.h"
#include "content/tables/table_store.h"
#include "data/rules/dungeons/content_loader.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/tables.h"
#include "data/rules/missions/tutorials.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"
#include "engine/core/text.h"
#include "screens/startup/table_steps.h"

#include <zip.h>

#include <filesystem>

namespace SampleWorld {

namespace {

namespace fs = std::filesystem;

// The step that reads each table, by the table's name in lower case.
Managed<OrderedMap<std::string, const TableStep*>> readers;

// What the three slowest steps have read.
struct KeptTables {
    // LoadTablesOnce runs each step again except these, so a step that is added here needs its
    // tables among the fields below and in Restore.
    static bool Holds(const TableStep& step)
    {
        return step.load == BMResource::LoadResourceInfo || step.load == BMContents::LoadDungeonInfo ||
               step.load == BMUnit::LoadUnitInfo;
    }

    void Restore() const
    {
        *readers = steps;
        *BMResource::tables = resources;
        BMContents::Tables() = contents;
        *BMUnit::heroTables = heroes;
        *BMUnit::itemTables = items;
    }

    // Made, it takes what is loaded.
    OrderedMap<std::string, const TableStep*> steps = *readers;
    BMResource::TableStore resources = *BMResource::tables;
    ContentTables contents = BMContents::Tables();
    HeroTables heroes = *BMUnit::heroTables;
    ItemTables items = *BMUnit::itemTables;
};

void LinkFile(const fs::path& original, const fs::path& link)
{
    fs::create_directories(link.parent_path());
    // A link cannot be made where a file already stands, so one from an earlier run goes first.
    // Removing nothing is no error.
    fs::remove(link);
    fs::create_symlink(original, link);
}

} // namespace

std::string CdnFolder()
{
    return Files::ProgramFolder() + "/cdn";
}

void InstallPacks()
{
    const std::string content = CdnFolder() + "/content/";
    for (const std::string& list : {BMAssetPath::downloadJson(), std::string(BMAssetPath::downloadMovieJson),
                                    std::string(BMAssetPath::downloadAssetListJsonGz)})
        LinkFile(content + list, BMAssetPath::downloadTargetBromworks() + list);
    // The lists had to be linked before this, as they name the files that are linked next.
    if (!BMPatcher::ReadServerLists())
        throw std::runtime_error("the sample packs have not been built in " + CdnFolder());

    for (const PatchFileInfo& file : BMPatcher::ServerFiles())
        LinkFile(content + (file.assetbundle ? Settings::Current().platform : "movie") + "/" + file.path, file.LocalPath());
    RunToEnd(BMPatcher::LoadManifest());
}

void LoadTables()
{
    for (const TableStep& step : TableSteps()) {
        Owner listening;
        // A step does not say which tables it reads, so each one announced while it runs is put
        // down to it. The owner ends with each round, so that later tables are not put down to
        // this step.
        BMAsset::OnLoadTextAsset().Subscribe(&listening, [&](const std::string& asset) { readers->Set(ToLower(asset), &step); });
        RunToEnd(step.load());
    }
    RunToEnd(Tutorials::Load());
}

void LoadTablesOnce()
{
    static const KeptTables* kept = nullptr;
    if (!kept) {
        LoadTables();
        // Made only after a full load, whose results its fields copy. If the load throws, kept
        // stays null and the next call starts anew.
        kept = new KeptTables;
        return;
    }
    kept->Restore();
    for (const TableStep& step : TableSteps())
        if (!KeptTables::Holds(step))
            RunToEnd(step.load());
    RunToEnd(Tutorials::Load());
}

void LayTable(const TablePack& pack, std::string_view asset, std::string_view json)
{
    BMAssetBundle::Unload(pack.name);
    const fs::path file = BMAssetPath::downloadTargetAssetBundle() + pack.name;
    // An installed pack is a link to the built one, which must stay as it is, so a copy takes the
    // link's place. A second table for the same pack finds that copy and is added to it.
    if (fs::is_symlink(file)) {
        const fs::path original = fs::read_symlink(file);
        fs::remove(file);
        fs::copy_file(original, file);
    }

    const std::string entry = ToLower(asset) + ".json";
    const std::string stored = pack.encrypted ? EncryptTable(json, Settings::Current().tableKey) : std::string(json);
    zip_t* archive = zip_open(file.c_str(), 0, nullptr);
    if (!archive || zip_name_locate(archive, entry.c_str(), 0) < 0) {
        zip_discard(archive);
        throw TableError(asset, "the sample has no such table");
    }
    // The source only points at the bytes of stored, and libzip reads them when the archive is
    // closed, so stored must live until then.
    zip_file_add(archive, entry.c_str(), zip_source_buffer(archive, stored.data(), stored.size(), 0), ZIP_FL_OVERWRITE);
    zip_close(archive);
}

void ReloadTable(std::string_view asset)
{
    const TableStep* step = readers->Get(ToLower(asset));
    if (!step)
        throw TableError(asset, "no loader has read it");
    RunToEnd(step->load());
}

} // namespace SampleWorld
