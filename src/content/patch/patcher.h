#pragma once

#include "content/patch/downloader.h"
#include "content/patch/patch_list.h"
#include "engine/flow/sequence.h"

ENUM(PatchError, EError_None = 0)

// Brings the packs and movies on the device up to the server's lists.
namespace BMPatcher {

// How the start-up hears of a patch. Sizes are bytes.
struct PatchDelegate {
    std::function<void(std::uint64_t size)> startDownload;
    std::function<void(std::int32_t filesDone, std::int32_t files)> updateProgress;
    std::function<void(PatchError error)> completeUpdate;
    std::function<void(const std::string& failedPaths)> updateError;
    std::function<void(float progress, std::uint64_t currentByte, std::uint64_t totalByte)> downloadProgress;
};
void SetDelegate(PatchDelegate delegate);
void ClearDelegate();

// Fetches the server's lists and deletes what is stale. Ends with `startDownload` when the start-up needs files, otherwise with
// `completeUpdate`; or, when a list can't be had, with an error on OnDownloadScriptFile.
Sequence UpdateAssetBundle();
// Fetches what the start-up needs. Ends with `completeUpdate` or `updateError`.
Sequence DownloadPatchAssetBundle();

// The files that are neither downloaded nor shipped as the server's lists have them.
std::vector<PatchFileInfo> RemainingFiles();
// Whether any of them is ever to be fetched.
bool HasPatchList();
std::uint64_t GetDownloadSize(const std::vector<PatchFileInfo>& files);

// Fetches one file and notes its result; the local list is written after every tenth success.
Load<DownloadErrorInfo> DownloadAssetBundleAsObservable(const PatchFileInfo& info, DownloadPriorityType type);
// Fetches all side by side, calls `fetched` after each success, and ends when all have reported.
Sequence DownloadPatchAssetBundleList(std::vector<PatchFileInfo> files, DownloadPriorityType type,
                                      std::function<void(const PatchFileInfo&)> fetched);

// Record all successes so far, or one file, as downloaded, and write the local list.
void SaveDownloadInfo();
void SaveDownloadInfo(const PatchFileInfo& info);

// Deletes and forgets each downloaded file that fails its checksum, so that it is fetched again. It reads them all, so it is
// for a start-up that has failed.
void DiscardDamagedFiles();

// Whether `check` is absent or another version of the file.
bool CheckCompareFile(const PatchFileInfo* check, const PatchFileInfo& crc);

} // namespace BMPatcher
