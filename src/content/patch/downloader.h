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

// The queue of all downloads: any number of IMMEDIATE ones at once, four of the ASSETBUNDLE line and one in the BACKGROUND, which
// rests while others are under way.
namespace BMDownloader {

// Queues a file, which starts in a later frame and is tried up to four times, with growing pauses. One that no list names may be
// missing on the server, and is then tried once. A file appears under its name only when it is whole. Requests for one local file
// share one download, which waits in the most urgent of their lines.
Load<DownloadErrorInfo> DownloadAsyncAsObservable(std::string remoteUrl, std::string localUrl, DownloadPriorityType type,
                                                  std::optional<ExpectedFile> expected = std::nullopt);

// How much of a queued file has come in the attempt under way.
std::int64_t ArrivedBytes(const std::string& localUrl);

// What screens wait for now, in bytes: all files that are more urgent than the background's, since there last were none.
struct NeededBytes {
    std::int64_t arrived = 0;
    std::int64_t total = 0;
};
NeededBytes Needed();
// Whether screens wait for any file, also one whose size nothing tells.
bool IsAnyNeeded();

// Whenever an attempt has failed and another one follows.
Stream<> OnRetry();

} // namespace BMDownloader
