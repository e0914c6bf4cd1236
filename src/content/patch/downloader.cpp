#include "content/patch/downloader.h"

#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/web_request.h"

#include <filesystem>
#include <map>

namespace BMDownloader {

namespace {

constexpr std::int32_t maxRetryCount = 3;
constexpr std::size_t assetBundleCount = 4;
constexpr std::size_t backgroundCount = 1;
// A network that is away for a moment fails each attempt at once, so each next one waits twice as long, beginning with this.
constexpr double FirstPause = 1;
// For the lists and info files, whose size nothing tells beforehand.
constexpr std::int64_t LongestUnlistedFile = 32 << 20;

// One file to download.
struct WorkInfo {
    std::int32_t uid; // its place in its line
    std::string remoteUrl;
    std::string localUrl;
    DownloadPriorityType type; // its line
    std::optional<ExpectedFile> expected;
    DownloadPriorityType wanted = type; // the most urgent that was asked for, also while it runs
    Load<DownloadErrorInfo> callback;
    std::int32_t retryCount = 0;
    std::shared_ptr<std::atomic<bool>> yields = std::make_shared<std::atomic<bool>>(false); // read by its request

    std::string PartialFile() const { return localUrl + ".part"; }
    std::int64_t ArrivedBytes() const { return Files::Size(PartialFile()).value_or(0); }
    bool IsNeeded() const { return wanted != DownloadPriorityType::BACKGROUND; }
};

struct Line {
    std::size_t limit;
    std::map<std::int32_t, Ref<WorkInfo>> waiting; // by uid
    std::size_t running = 0;

    bool CanStart() const { return !waiting.empty() && running < limit; }
};

void StartNextWorks();

struct Queue {
    Queue()
    {
        EveryFrame().Subscribe(&lifetime, [] { StartNextWorks(); });
    }

    Line& LineOf(const WorkInfo& work) { return lines[ToInt(work.type)]; }
    void AddWait(const Ref<WorkInfo>& work)
    {
        work->type = work->wanted;
        LineOf(*work).waiting[work->uid] = work;
    }
    std::int32_t IssueUID() { return ++issuingCount; }

    std::array<Line, 3> lines{Line{SIZE_MAX}, Line{assetBundleCount}, Line{backgroundCount}}; // the most urgent first
    std::map<std::string, Ref<WorkInfo>> finder; // every waiting or running work, by its local file
    std::int64_t neededBytesDone = 0;
    std::int32_t issuingCount = 0;
    Subject<> retries;
    Owner lifetime;
};

Managed<Queue> queue;

// Gives what has arrived its real name. Answers why that can't be, or the empty text.
std::string Accept(const WorkInfo& work, const WebResult& result)
{
    if (!result.Succeeded())
        return result.error;
    if (work.expected && work.expected->size != result.size)
        return fmt::format("it has {} bytes instead of {}", result.size, work.expected->size);
    if (work.expected && work.expected->crc != result.crc)
        return "its checksum is wrong";
    return Files::Rename(work.PartialFile(), work.localUrl) ? "" : "it cannot be given its name";
}

// What a list promises may be on its way to the server; any other file may well be missing.
bool IsWorthAnotherTry(const WorkInfo& work, const WebResult& result)
{
    const bool isFinal =
        result.outcome == WebResult::Outcome::NotMade || (result.outcome == WebResult::Outcome::NotFound && !work.expected);
    return !isFinal && work.retryCount < maxRetryCount;
}

Sequence TryAgainLater(Ref<WorkInfo> work)
{
    co_await RealSeconds(FirstPause * (1 << work->retryCount++));
    if (work->wanted == DownloadPriorityType::BACKGROUND)
        work->uid = queue->IssueUID();
    queue->AddWait(work);
}

void Finish(const Ref<WorkInfo>& work, const WebResult& result)
{
    --queue->LineOf(*work).running;
    const std::string error = Accept(*work, result);
    if (!error.empty()) {
        Log::Error("{}: {}", work->remoteUrl, error);
        Files::Delete(work->PartialFile());
        if (IsWorthAnotherTry(*work, result)) {
            RunWith(&queue->lifetime, TryAgainLater(work));
            queue->retries.Publish();
            return;
        }
        Log::Info("[TEST LOG] download fail {}", work->localUrl);
    }
    queue->finder.erase(work->localUrl);
    queue->neededBytesDone = IsAnyNeeded() ? queue->neededBytesDone + (work->IsNeeded() ? result.size : 0) : 0;
    work->callback.Deliver({error.empty(), error});
}

// A file where a folder belongs, or a folder where the file does, would fail every attempt of every start.
void MakeWayFor(const std::filesystem::path& file)
{
    std::error_code ignored;
    if (std::filesystem::is_directory(file, ignored))
        Files::Delete(file);
    for (auto above = file.parent_path(); above.native().starts_with(Files::DataFolder() + "/"); above = above.parent_path())
        if (!std::filesystem::is_directory(above, ignored) && Files::Exists(above))
            Files::Delete(above);
    Files::CreateFolder(file.parent_path());
}

void Start(const Ref<WorkInfo>& work)
{
    Log::Info("[TEST LOG][{}] download start {}", work->type, work->localUrl);
    ++queue->LineOf(*work).running;
    MakeWayFor(work->localUrl);
    MakeWayFor(work->PartialFile());
    const std::int64_t longest = work->expected ? work->expected->size : LongestUnlistedFile;
    *work->yields = !work->IsNeeded();
    WebRequest::GetFile(work->remoteUrl, work->PartialFile(), longest, work->yields)
        .Subscribe(&queue->lifetime, [work](const WebResult& result) { Finish(work, result); });
}

// In one frame only the most urgent line that can start anything does so.
void StartNextWorks()
{
    const auto line = std::ranges::find_if(queue->lines, &Line::CanStart);
    while (line != queue->lines.end() && line->CanStart())
        Start(line->waiting.extract(line->waiting.begin()).mapped());
}

} // namespace

Load<DownloadErrorInfo> DownloadAsyncAsObservable(std::string remoteUrl, std::string localUrl, DownloadPriorityType type,
                                                  std::optional<ExpectedFile> expected)
{
    Ref<WorkInfo>& work = queue->finder[localUrl];
    if (!work) {
        work = Ref<WorkInfo>::Of({queue->IssueUID(), std::move(remoteUrl), std::move(localUrl), type, expected});
        queue->AddWait(work);
    } else if (type < work->wanted) {
        work->wanted = type;
        *work->yields = !work->IsNeeded();
        work->retryCount = 0;
        if (queue->LineOf(*work).waiting.erase(work->uid) > 0)
            queue->AddWait(work);
    }
    return work->callback;
}

std::int64_t ArrivedBytes(const std::string& localUrl)
{
    const auto work = queue->finder.find(localUrl);
    return work == queue->finder.end() ? 0 : work->second->ArrivedBytes();
}

NeededBytes Needed()
{
    NeededBytes needed{queue->neededBytesDone, queue->neededBytesDone};
    for (const auto& [localUrl, work] : queue->finder)
        if (work->IsNeeded() && work->expected) {
            needed.arrived += work->ArrivedBytes();
            needed.total += work->expected->size;
        }
    return needed;
}

bool IsAnyNeeded()
{
    return std::ranges::any_of(queue->finder, [](const auto& entry) { return entry.second->IsNeeded(); });
}

Stream<> OnRetry()
{
    return queue->retries;
}

} // namespace BMDownloader
