#pragma once

#include "content/assets/asset_kind.h"
#include "content/patch/patch_list.h"
#include "engine/flow/sequence.h"

// Which packs each pack needs, directly or through others. It is the one asset of the pack that is named after the platform.
struct AssetBundleManifest {
    struct Entry {
        std::string name;
        std::vector<std::string> dependencies;

        FIELDS(name, dependencies)
    };

    std::vector<Entry> packs;

    FIELDS(packs)

    static Ref<AssetBundleManifest> Read(Pack& pack, std::string_view name);
};

// What content there is in this version, as the server's lists and the manifest tell it.
namespace BMPatcher {

// Reads the three lists from where they are downloaded to. False, and nothing changes, when one is missing or unreadable.
bool ReadServerLists();
Sequence LoadManifest();

// Every pack, then every movie.
const std::vector<PatchFileInfo>& ServerFiles();
std::optional<PatchFileInfo> FindServerFile(std::string_view path, bool assetbundle);

// Whether either list has a file of that path.
bool IsExistAssetBundle(std::string_view assetbundle);
// Empty before the manifest is loaded.
std::vector<std::string> GetAllDependencies(std::string_view assetbundle);

// Whether a pack holds an asset of that kind. The case of the asset's name does not matter.
bool IsExistAsset(AssetKind kind, std::string_view bundleName, std::string_view assetName);
template<class T> bool IsExistAsset(std::string_view bundleName, std::string_view assetName)
{
    return IsExistAsset(KindOfAsset<T>, bundleName, assetName);
}

} // namespace BMPatcher
