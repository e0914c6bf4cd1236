#pragma once

#include "content/patch/download_priority_type.h"
#include "engine/flow/load.h"

#include <optional>

// The result of one download.
struct DownloadErrorInfo {
    bool ok = false;
    std::string error;
};

// What a list says of a file. A download that differs from it has failed.
struct ExpectedFile {
    std::int64_t size;
    std::uint32_t crc;
};

// The queue of all downloads: any number of IMMEDIATE ones at once, four of the ASSETBUNDLE line and one in the BACKGROUND.
namespace BMDownloader {

// Queues a file, which starts in a later frame and is tried up to four times. It appears under its name only when it is whole.
// Requests for one local file share one download, which moves to the most urgent of their lines while it waits.
Load<DownloadErrorInfo> DownloadAsyncAsObservable(std::string remoteUrl, std::string localUrl, DownloadPriorityType type,
                                                  std::optional<ExpectedFile> expected = std::nullopt);

// Whenever an attempt has failed and another one follows.
Stream<> OnRetry();

} // namespace BMDownloader
