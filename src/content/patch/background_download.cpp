/*
 * Fetches the remaining packs at background priority and reports the progress through three
 * streams. DownloadBackgroundAssetBundles picks and orders the files, then hands them to the one
 * shared downloader, whose flag prevents a second run beside the first.
 */
#include "content/patch/background_download.h"

#include "content/patch/patcher.h"
#include "engine/core/managed.h"

namespace BMPatcher {

namespace {

Managed<BackgroundAssetBundle> background;

} // namespace

void BackgroundAssetBundle::Download(std::vector<PatchFileInfo> files)
{
    isDownloading = true;
    totalDownloadSize = GetDownloadSize(files);
    currentDownloadSize = 0;
    downloadStart.Publish(totalDownloadSize);

    const auto fetched = [this](const PatchFileInfo& file) {
        currentDownloadSize += file.mb;
        downloadProgress.Publish(currentDownloadSize);
    };
    const auto ended = [this](std::exception_ptr) {
        // Cleared before completion is published, so a listener may start the next run. A run that
        // ends with an error comes through here too.
        isDownloading = false;
        SaveDownloadInfo();
        downloadComplete.Publish(currentDownloadSize);
    };
    RunWith(&lifetime, DownloadPatchAssetBundleList(std::move(files), DownloadPriorityType::BACKGROUND, fetched), ended);
}

BackgroundAssetBundle& backgroundAssetBundle()
{
    return *background;
}

void DownloadBackgroundAssetBundles()
{
    if (background->IsDownloading())
        return;

    const auto remaining = RemainingFiles();
    std::vector<PatchFileInfo> files;
    // Labels form the outer loop, so packs are queued in the order of the label enum, and within a
    // label as they stand on the remaining list. Movies and streaming packs are left out.
    for (const AssetbundleLabel label : EnumValues<AssetbundleLabel>())
        for (const PatchFileInfo& file : remaining)
            if (label != AssetbundleLabel::STREAMING && file.assetbundle && file.HasLabel(label))
                files.push_back(file);
    if (!files.empty())
        background->Download(std::move(files));
}

} // namespace BMPatcher
