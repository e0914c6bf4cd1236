/*
 * Holds what the server offers: the files, the assets inside each pack and the dependencies
 * between packs. ReadServerLists fills the first two from downloaded lists, and LoadManifest then
 * adds the dependencies out of a pack, which it can find only through those lists. The lookups
 * below answer from this shared state and do not touch the disk.
 */
#include "content/patch/catalog.h"

#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "engine/core/coding/compression.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/core/text.h"

#include <unordered_set>

Ref<AssetBundleManifest> AssetBundleManifest::Read(Pack& pack, std::string_view name)
{
    const auto text = pack.Read(std::string(name) + ".manifest");
    return text ? Ref<AssetBundleManifest>::Of(FromJson<AssetBundleManifest>(*text)) : nullptr;
}

namespace BMPatcher {

namespace {

// 64 << 20 is 67,108,864, the bound that Gunzip gets for the unpacked list.
constexpr std::size_t LongestAssetList = 64 << 20;

struct State {
    std::vector<PatchFileInfo> newpatchInfo;
    // Places stay valid because the list only grows until the whole state is replaced.
    OrderedMap<std::string, std::size_t> packRows; // places in that list, by path
    OrderedMap<std::string, std::size_t> movieRows;
    OrderedMap<std::string, std::unordered_set<std::string>> assetList;
    OrderedMap<std::string, std::vector<std::string>> dependencies;
};

Managed<State> state;

std::optional<AssetListInAssetBundleTable> ReadAssetList(const std::string& folder)
{
    const auto packed = Files::Read(folder + BMAssetPath::downloadAssetListJsonGz);
    const auto text = packed ? Gunzip(*packed, LongestAssetList) : std::nullopt;
    const std::string file = folder + BMAssetPath::downloadAssetListJson;
    // The old plain list is deleted before the new one is written, so a failed write cannot leave
    // an outdated list to be read later.
    if (!text || !Files::Delete(file) || !Files::Write(file, *text))
        return std::nullopt;
    return ReadJsonFile<AssetListInAssetBundleTable>(file);
}

// A list without it is no whole list, and would have every pack deleted as stale.
bool HasManifest(const PatchInfo& packs)
{
    // The pack that holds the manifest is named after the platform, as LoadManifest relies on too.
    return std::ranges::count(packs.patchlist, Settings::Current().platform, &PatchFileInfo::path) > 0;
}

// Of rows with one path the first counts.
void AddServerFile(const PatchFileInfo& file)
{
    // The size before the push is the place that the new row will take, 0 for the first. A
    // repeated path is refused by the map and so is not pushed either. Packs and movies have
    // separate maps, so one of each may share a path.
    if ((file.assetbundle ? state->packRows : state->movieRows).Add(file.path, state->newpatchInfo.size()))
        state->newpatchInfo.push_back(file);
}

// An asset exists if any one of these matches. An unknown kind has none, so IsExistAsset finds no
// asset of that kind.
std::vector<std::string_view> ExtensionsOf(AssetKind kind)
{
    switch (kind) {
    case AssetKind::Text: return {".json"};
    case AssetKind::Atlas: return {".spriteatlas"};
    case AssetKind::Template: return {".prefab"};
    case AssetKind::Sprite: return {".png"};
    case AssetKind::Manifest: return {".manifest"};
    case AssetKind::Skeleton: return {".asset"};
    case AssetKind::Movie: return {".mp4"};
    case AssetKind::Sound: return {".wav", ".mp3"};
    case AssetKind::Unknown: break;
    }
    return {};
}

} // namespace

bool ReadServerLists()
{
    const std::string folder = BMAssetPath::downloadTargetBromworks();
    const auto packs = PatchInfo::Read(folder + BMAssetPath::downloadJson());
    const auto movies = PatchInfo::Read(folder + BMAssetPath::downloadMovieJson);
    const auto contents = ReadAssetList(folder);
    // Everything is read and checked before the state is touched, so a failure leaves the earlier
    // lists in use.
    if (!packs || !HasManifest(*packs) || !movies || !contents)
        return false;

    *state = {};
    // The reset has also emptied the dependencies, so LoadManifest must run again after each
    // successful read.
    std::ranges::for_each(packs->patchlist, AddServerFile);
    std::ranges::for_each(movies->patchlist, AddServerFile);
    for (const auto& pack : contents->list)
        state->assetList.Add(pack.assetbundleName, {pack.assetList.begin(), pack.assetList.end()});
    return true;
}

Sequence LoadManifest()
{
    const std::string pack = Settings::Current().platform;
    // The life count of 0 keeps the manifest out of the asset cache; its content is copied into
    // the state below.
    const auto manifest = co_await BMAsset::LoadAsObservable<AssetBundleManifest>(pack, "AssetBundleManifest", 0);
    if (!manifest) {
        Log::Error("the pack {} has no manifest", pack);
        co_return;
    }
    for (const auto& entry : manifest->packs)
        state->dependencies.Set(entry.name, entry.dependencies);
}

const std::vector<PatchFileInfo>& ServerFiles()
{
    return state->newpatchInfo;
}

std::optional<PatchFileInfo> FindServerFile(std::string_view path, bool assetbundle)
{
    const std::size_t* row = (assetbundle ? state->packRows : state->movieRows).Find(std::string(path));
    // A copy, so the caller's row outlives a new reading of the lists.
    return row ? std::optional(state->newpatchInfo[*row]) : std::nullopt;
}

bool IsExistAssetBundle(std::string_view assetbundle)
{
    const std::string path(assetbundle);
    // Movies count here as well as packs.
    return state->packRows.Contains(path) || state->movieRows.Contains(path);
}

std::vector<std::string> GetAllDependencies(std::string_view assetbundle)
{
    // Gives the manifest's own entry for the pack and does not follow the dependencies of
    // dependencies.
    return state->dependencies.Get(std::string(assetbundle));
}

bool IsExistAsset(AssetKind kind, std::string_view bundleName, std::string_view assetName)
{
    const auto* assets = state->assetList.Find(std::string(bundleName));
    return assets && std::ranges::any_of(ExtensionsOf(kind), [&](std::string_view extension) {
               // Only the asset name is lowered: the template "Hero" is looked up as
               // "hero.prefab", so the list must hold lower-case names. The pack name has to match
               // exactly.
               return assets->contains(ToLower(assetName).append(extension));
           });
}

} // namespace BMPatcher
