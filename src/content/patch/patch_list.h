#pragma once

#include "engine/core/enum.h"
#include "engine/core/fields.h"

#include <optional>

// When a pack is fetched: LEVEL0 and LEVEL1 at the start-up, STREAMING never, the others in the background.
ENUM(AssetbundleLabel, NONE = 0, LEVEL0 = 1, LEVEL1 = 2, LEVEL2 = 3, DEFAULT = 4, STREAMING = 5)

// A file of the content: an asset pack or a movie.
struct PatchFileInfo {
    bool assetbundle = false;
    std::string path; // below the folder of its kind
    std::uint32_t crc = 0;
    std::uint32_t mb = 0; // its size, in bytes
    std::string label;

    FIELDS(assetbundle, path, crc, mb, label)

    bool HasLabel(AssetbundleLabel wanted) const { return label == EnumName(wanted); }
    std::string RemoteUrl() const;
    std::string LocalPath() const;
};

// A list of such files: the server's packs, its movies, what is shipped, or what has been downloaded.
struct PatchInfo {
    std::string manifestCRC;
    std::vector<PatchFileInfo> patchlist;

    FIELDS(manifestCRC, patchlist)

    // None when the file is missing or unreadable. A row whose path leads out of its folder is logged and left out.
    static std::optional<PatchInfo> Read(const std::string& file);
    // Without making a frame wait for the disk.
    void Write(const std::string& file) const;
};

// The file names of the assets in one pack.
struct AssetListInAssetBundle {
    std::string assetbundleName;
    std::vector<std::string> assetList;

    FIELDS(assetbundleName, assetList)
};

struct AssetListInAssetBundleTable {
    std::vector<AssetListInAssetBundle> list;

    FIELDS(list)
};
