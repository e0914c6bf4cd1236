/*
 * Opens packs together with their dependencies, from local files where it can and by download
 * otherwise. The map of open packs is both cache and result: a finished download adds its pack
 * there, and the callback of Load reads it from there.
 */
#include "content/assets/asset_bundle_pool.h"

#include "content/patch/asset_path.h"
#include "content/patch/catalog.h"
#include "content/patch/patcher.h"
#include "engine/core/files.h"
#include "engine/core/log.h"

void AssetBundlePool::Load(const std::string& name, DownloadPriorityType type, std::function<void(Ref<Pack>)> callback)
{
    if (!BMPatcher::IsExistAssetBundle(name)) {
        callback(nullptr);
        return;
    }

    auto needed = BMPatcher::GetAllDependencies(name);
    needed.push_back(name);
    std::vector<Stream<>> downloads;
    for (const std::string& pack : needed)
        if (!items.Contains(pack) && !LoadFromFile(pack))
            downloads.push_back(DownloadAsObservable(pack, type));
    // If one pack is open, one is on disk and one is neither, only the last is waited for. A
    // dependency that fails does not hold back the answer; the callback gets none only when the
    // named pack itself is not open.
    AllOf(std::move(downloads)).Subscribe(&lifetime, [this, name, callback] { callback(items.Get(name)); });
}

bool AssetBundlePool::LoadFromFile(const std::string& name)
{
    std::string file = BMAssetPath::downloadTargetAssetBundle() + name;
    if (!Files::Exists(file))
        file = BMAssetPath::BSABromworks() + name;
    const Ref<Pack> pack = Files::Exists(file) ? Pack::Open(name, file) : nullptr;
    return pack && items.Add(name, pack);
}

// The queue lets requests for one pack share one download, and moves it up when a screen begins to wait for it.
Stream<> AssetBundlePool::DownloadAsObservable(const std::string& name, DownloadPriorityType type)
{
    const auto file = BMPatcher::FindServerFile(name, /*assetbundle=*/true);
    // An empty stream counts as ended, so a pack without a server file does not block the others.
    if (!file)
        return Stream<>::Empty();

    const auto download = BMPatcher::DownloadAssetBundleAsObservable(*file, type);
    // Subscribed before the signal is returned, so the pack is opened before Load looks it up.
    download.Subscribe(&lifetime, [this, file = *file](const DownloadErrorInfo& result) {
        if (!result.ok)
            return;
        // Unrecorded, it would be fetched again by the background download, or after the next start.
        BMPatcher::SaveDownloadInfo(file);
        // Requests that share a download each get here; the first opens the pack.
        if (!items.Contains(file.path))
            LoadFromFile(file.path);
    });
    return download.AsSignal();
}

void AssetBundlePool::Unload(const std::string& name)
{
    if (!items.Remove(name))
        return;
    Log::Info("[TEST LOG] unload bundle {}", name);
    Pack::Close(name);
    Pack::ReleaseUnused();
}
