#pragma once

#include "content/patch/patch_list.h"
#include "engine/flow/stream.h"

namespace BMPatcher {

// The download of the packs that the start-up left for later. Sizes are bytes, of whole files.
class BackgroundAssetBundle {
public:
    // A file that fails stays on the list of remaining ones, and nothing is said.
    void Download(std::vector<PatchFileInfo> files);

    bool IsDownloading() const { return isDownloading; }
    std::uint64_t GetTotalDownloadSize() const { return totalDownloadSize; }
    std::uint64_t GetCurrentDownloadSize() const { return currentDownloadSize; }

    // The first gives the total size, the others what has been fetched.
    Stream<std::uint64_t> OnDownloadStart() const { return downloadStart; }
    Stream<std::uint64_t> OnDownloadProgress() const { return downloadProgress; }
    Stream<std::uint64_t> OnDownloadComplete() const { return downloadComplete; }

private:
    std::uint64_t totalDownloadSize = 0;
    std::uint64_t currentDownloadSize = 0;
    bool isDownloading = false;
    Subject<std::uint64_t> downloadStart;
    Subject<std::uint64_t> downloadProgress;
    Subject<std::uint64_t> downloadComplete;
    Owner lifetime;
};

BackgroundAssetBundle& backgroundAssetBundle();

// Starts it, unless it runs or there is nothing left to fetch.
void DownloadBackgroundAssetBundles();

} // namespace BMPatcher
