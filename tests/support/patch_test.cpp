/*
 * Keeps two patch lists and a table of pack contents in step with the files on a content server,
 * and runs the patcher against them. Serving or withdrawing a file changes the lists in memory
 * first and then publishes them all again. Patch turns the patcher's callbacks into one text that
 * a test can compare, and TakeRequests shows which files were fetched on the way.
 */
#include "support/patch_test.h"

#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/patch_info.h"
#include "content/patch/patcher.h"
#include "engine/core/coding/compression.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/scene/pack.h"

#include <zlib.h>

namespace {

std::string Gzip(const std::string& text)
{
    // zlib's gz functions work on a file, so the text takes a detour through the data folder;
    // gzclose must come before the read, as it writes out what is still buffered.
    const std::string path = Files::DataFolder() + "/list.gz";
    const gzFile file = gzopen(path.c_str(), "wb");
    gzputs(file, text.c_str());
    gzclose(file);
    return *Files::Read(path);
}

} // namespace

PatchTest::PatchTest()
{
    server->KeepRequests();
    ServeManifest(R"({"packs": []})");
}

void PatchTest::Serve(PatchInfo& list, PatchFileInfo row, const std::string& content)
{
    // The checksum and size come from the content itself, whatever the caller's row says.
    row.crc = Crc32(content);
    row.mb = static_cast<std::uint32_t>(content.size());
    std::erase_if(list.patchlist, [&](const PatchFileInfo& other) { return other.path == row.path; });
    list.patchlist.push_back(row);
    server->Put(fmt::format("/{}/{}", row.assetbundle ? Settings::Current().platform : "movie", row.path), content);
    PublishLists();
}

void PatchTest::ServePack(const std::string& path, const std::string& label, const Entries& entries)
{
    const std::string zip = *Files::Read(OpenPack("being served", entries));
    Pack::Close("being served");

    // Changed before Serve, which publishes this table too; otherwise the published table would
    // lag one pack behind. An older entry of that name goes first, so a pack is listed once.
    std::erase_if(contents.list, [&](const auto& pack) { return pack.assetbundleName == path; });
    auto& listed = contents.list.emplace_back(path).assetList;
    for (const auto& [entry, content] : entries)
        listed.push_back(entry);
    Serve(packList, {.assetbundle = true, .path = path, .label = label}, zip);
}

void PatchTest::ServeMovie(const std::string& path, const std::string& content)
{
    Serve(movieList, {.path = path}, content);
}

void PatchTest::ServeManifest(const std::string& json)
{
    ServePack(Settings::Current().platform, "NONE", {{"assetbundlemanifest.manifest", json}});
}

void PatchTest::Withdraw(const std::string& path)
{
    for (PatchInfo* list : {&packList, &movieList})
        std::erase_if(list->patchlist, [&](const PatchFileInfo& row) { return row.path == path; });
    PublishLists();
}

void PatchTest::PublishLists()
{
    server->Put("/" + BMAssetPath::downloadJson(), ToJson(packList));
    server->Put("/copyMovie.json", ToJson(movieList));
    server->Put("/assetList.json.gz", Gzip(ToJson(contents)));
    BMAssetPath::SetSourceAssetBundleURL({.cdninfo = server->Address()});
}

std::string PatchTest::Patch(std::function<void(std::uint64_t bytes)> progress)
{
    std::string outcome;
    Owner patching;
    BMPatcher::OnDownloadScriptFile().Subscribe(&patching, [&] { outcome = "list error"; });
    // An outcome is set by whichever end comes first to be seen by the wait below; startDownload
    // is no end, but carries on with the download itself.
    BMPatcher::SetDelegate({
        .startDownload = [&](std::uint64_t) { RunWith(&patching, BMPatcher::DownloadPatchAssetBundle()); },
        .completeUpdate = [&](PatchError) { outcome = "complete"; },
        .updateError = [&](const std::string& paths) { outcome = paths; },
        .downloadProgress = [&](float, std::uint64_t bytes, std::uint64_t) { progress ? progress(bytes) : void(); },
    });
    RunWith(&patching, BMPatcher::UpdateAssetBundle());
    EXPECT_TRUE(PassUntil([&] { return !outcome.empty(); }));
    // The callbacks refer to locals of this call, so they must be gone before it returns.
    BMPatcher::ClearDelegate();
    Files::FinishWrites();
    return outcome;
}

void PatchTest::Relaunch()
{
    EngineTest::Relaunch();
    BMAssetPath::SetSourceAssetBundleURL({.cdninfo = server->Address()});
    // Drops what was asked for before and during the launch, so that a test counts from here.
    TakeRequests();
}

std::vector<std::string> PatchTest::TakeRequests()
{
    const auto requests = server->Requests();
    std::vector<std::string> files;
    // Goes on from where the last call stopped. The first folder is cut off, so "/movie/a.mp4"
    // gives "a.mp4"; an address without a folder, such as "/copyMovie.json", is skipped as a list.
    for (; requestsTaken < requests.size(); ++requestsTaken)
        if (const auto folderEnd = requests[requestsTaken].find('/', 1); folderEnd != std::string::npos)
            files.push_back(requests[requestsTaken].substr(folderEnd + 1));
    return files;
}

bool PatchTest::IsOnDevice(const std::string& pack)
{
    return Files::Exists(BMAssetPath::downloadTargetAssetBundle() + pack);
}
