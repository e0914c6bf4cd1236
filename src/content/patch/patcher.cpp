/*
 * Brings the downloaded content in line with the server's lists. UpdateAssetBundle comes first: it
 * fetches the lists, drops stale files, works out what remains and either completes at once or
 * announces the size of the start-up download. DownloadPatchAssetBundle then fetches that
 * selection, repeats what failed, and reports completion or the failed paths through the delegate.
 * Both share one state, in which a file moves from the remaining table to the recorded one when
 * its success is saved. Later downloads note their results in the same tables.
 */
#include "content/patch/patcher.h"

#include "base/record_lists.h"
#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/catalog.h"
#include "content/patch/download_sizes.h"
#include "content/patch/patch_info.h"
#include "engine/core/coding/compression.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/core/sort.h"
#include "engine/scene/pack_damage.h"

namespace BMPatcher {

namespace {

// Each round goes through the downloader's own four tries, so a file that keeps failing can get 3
// * 4 = 12 attempts.
constexpr int ExtraRounds = 2;
// A run that ends after 17 successes has recorded 10 of them; DeleteStaleFiles takes up the other
// 7 at the next start.
constexpr std::size_t SuccessesPerSave = 10;
// On a slow line a single file can take half a minute, so what has come of it counts too.
constexpr double ProgressSeconds = 0.5;

// By local path, so that a pack and a movie of one name stay apart.
using FileTable = OrderedMap<std::string, PatchFileInfo>;

void DiscardPack(const std::string& name);

struct State {
    State() { OnPackDamaged().Subscribe(&lifetime, DiscardPack); }

    FileTable oldCRC;                        // what has been downloaded, as the local list records it
    FileTable patchlist;                     // what remains to be fetched
    std::vector<PatchFileInfo> downloadList; // what the start-up needs of that
    // Fetched since the last start-up download began. Saving does not empty it, because its size
    // is the progress count.
    FileTable successList;
    // Holds a file only until a later attempt succeeds.
    FileTable failList;
    std::uint64_t currentByte = 0; // of whole files
    std::uint64_t arrivedByte = 0; // with those under way, at the last look
    PatchDelegate delegate;
    Owner lifetime;
};

Managed<State> state;

// On a copy, since a callback may clear the delegate.
template<class Callback, class... Arguments> void Call(Callback callback, const Arguments&... arguments)
{
    if (callback)
        callback(arguments...);
}

FileTable TableOf(const std::optional<PatchInfo>& list)
{
    FileTable table;
    if (list)
        for (const PatchFileInfo& file : list->patchlist)
            table.Set(file.LocalPath(), file);
    return table;
}

// A row whose file is gone, or is not of its size, does not count.
void ReadLocalList()
{
    const std::string path = BMAssetPath::localAssetJson();
    const auto list = PatchInfo::Read(path);
    // The list is there but unreadable. With no rows left, DeleteStaleFiles judges the files
    // themselves by size and checksum.
    if (!list && Files::Exists(path))
        Files::SetAside(path);
    state->oldCRC = TableOf(list);
    state->oldCRC.RemoveIf([](const std::string& local, const PatchFileInfo& file) { return Files::Size(local) != file.mb; });
}

void WriteLocalList()
{
    PatchInfo{.patchlist = state->oldCRC.Values()}.Write(BMAssetPath::localAssetJson());
}

// Changes the tables only; the caller has to write the list afterwards.
void Record(const PatchFileInfo& file)
{
    state->oldCRC.Set(file.LocalPath(), file);
    state->patchlist.Remove(file.LocalPath());
}

void Discard(const std::string& local)
{
    if (!state->oldCRC.Remove(local))
        return;
    // Otherwise the next SaveDownloadInfo would record the deleted file again.
    state->successList.Remove(local);
    Files::Delete(local);
    WriteLocalList();
}

void DiscardPack(const std::string& name)
{
    Discard(BMAssetPath::downloadTargetAssetBundle() + name);
}

void DeleteStaleFiles()
{
    state->oldCRC.RemoveIf([](const std::string& local, const PatchFileInfo& file) {
        const auto current = FindServerFile(file.path, file.assetbundle);
        const bool isStale = !current || current->crc != file.crc;
        if (isStale)
            Files::Delete(local);
        return isStale;
    });

    // A file that no row vouches for was left by a run that ended before it was recorded. It counts if it is whole and current.
    for (const PatchFileInfo& file : ServerFiles()) {
        const std::string local = file.LocalPath();
        if (state->oldCRC.Contains(local) || !Files::Exists(local))
            continue;
        // The size is compared first, so that only a file of the right length is read whole for
        // its checksum.
        if (Files::Size(local) == file.mb && Crc32(Files::Read(local).value_or("")) == file.crc)
            state->oldCRC.Set(local, file);
        else
            Files::Delete(local);
    }
}

void FindRemainingFiles()
{
    // Shipped rows are keyed by download path too, so one key serves both tables. A file remains
    // to be fetched only if neither copy has the server's checksum: shipped 5, server 8 and
    // nothing downloaded means a download.
    const FileTable shipped = TableOf(PatchInfo::Read(BMAssetPath::BSABromworks() + BMAssetPath::downloadJson()));
    state->patchlist.clear();
    for (const PatchFileInfo& file : ServerFiles()) {
        const std::string local = file.LocalPath();
        if (CheckCompareFile(state->oldCRC.Find(local), file) && CheckCompareFile(shipped.Find(local), file))
            state->patchlist.Set(local, file);
    }
}

// Movies first, then the manifest, then the packs of the first two levels; none for what can wait.
std::optional<int> StartUpRank(const PatchFileInfo& file)
{
    if (!file.assetbundle)
        return 0;
    if (file.path == Settings::Current().platform)
        return 1;
    if (file.HasLabel(AssetbundleLabel::LEVEL0))
        return 2;
    if (file.HasLabel(AssetbundleLabel::LEVEL1))
        return 3;
    return std::nullopt;
}

std::vector<PatchFileInfo> StartUpFiles()
{
    auto files = RemainingFiles();
    std::erase_if(files, [](const PatchFileInfo& file) { return !StartUpRank(file); });
    // The download queue starts the files of one line in the order they were requested, so this
    // order decides what comes first.
    SortBy(files, StartUpRank);
    return files;
}

void NoteResult(const PatchFileInfo& file, bool ok)
{
    if (!ok) {
        state->failList.Set(file.LocalPath(), file);
        return;
    }
    state->failList.Remove(file.LocalPath());
    state->successList.Set(file.LocalPath(), file);
    const std::size_t successes = state->successList.size();
    // With 23 server files, one of them already failed, this saves at 10, 20 and 22 successes.
    if (successes % SuccessesPerSave == 0 || successes + state->failList.size() == ServerFiles().size())
        SaveDownloadInfo();
}

// With what has come of the files under way.
std::uint64_t ArrivedBytes()
{
    // A finished file has left the downloader's queue, which then answers 0 for it, so its bytes
    // are not counted twice.
    std::uint64_t bytes = state->currentByte;
    for (const PatchFileInfo& file : state->downloadList)
        bytes += static_cast<std::uint64_t>(BMDownloader::ArrivedBytes(file.LocalPath()));
    return bytes;
}

void ReportBytes(std::uint64_t bytes)
{
    const std::uint64_t totalByte = GetDownloadSize(state->downloadList);
    Call(state->delegate.downloadProgress, ShareDone(bytes, totalByte), bytes, totalByte);
}

void ReportProgress(const PatchFileInfo& fetched)
{
    state->currentByte += fetched.mb;
    // Storing the new count here keeps ReportArriving quiet until more has come.
    state->arrivedByte = ArrivedBytes();
    Call(state->delegate.updateProgress, CountOf(state->successList), CountOf(state->downloadList));
    ReportBytes(state->arrivedByte);
}

// Only while something comes: what is said of another attempt stays until then.
void ReportArriving()
{
    const std::uint64_t bytes = ArrivedBytes();
    // The count is stored even when it falls, as it does when a failed attempt loses its partial
    // file. After 50, a look at 30 reports nothing, and the next one at 35 does.
    if (bytes > std::exchange(state->arrivedByte, bytes))
        ReportBytes(bytes);
}

Sequence Complete()
{
    // Dependencies are empty before the manifest is loaded, so it has to be there before
    // completion is told.
    co_await LoadManifest();
    Call(state->delegate.completeUpdate, PatchError::EError_None);
}

} // namespace

void SetDelegate(PatchDelegate delegate)
{
    state->delegate = std::move(delegate);
}

void ClearDelegate()
{
    state->delegate = {};
}

Sequence UpdateAssetBundle()
{
    const std::array<std::string, 3> lists{BMAssetPath::downloadJson(), BMAssetPath::downloadMovieJson,
                                           BMAssetPath::downloadAssetListJsonGz};
    bool ok = true;
    // After the first failure the remaining lists are not requested.
    for (const std::string& list : lists)
        ok = ok && (co_await DownloadFile(BMAssetPath::InfoDownloadingURL(), list, BMAssetPath::downloadTargetBromworks())).ok;
    if (!ok || !ReadServerLists()) {
        ReportScriptFileError();
        co_return;
    }

    // The order matters: stale files are judged against the recorded rows, and what remains is
    // worked out from the rows that survive.
    ReadLocalList();
    DeleteStaleFiles();
    WriteLocalList();
    FindRemainingFiles();

    state->downloadList = StartUpFiles();
    if (state->downloadList.empty())
        co_await Complete();
    else
        Call(state->delegate.startDownload, GetDownloadSize(state->downloadList));
}

Sequence DownloadPatchAssetBundle()
{
    state->failList.clear();
    state->successList.clear();
    state->currentByte = state->arrivedByte = 0;
    Owner untilFetched;
    Interval(ProgressSeconds).Subscribe(&untilFetched, ReportArriving);

    co_await DownloadPatchAssetBundleList(state->downloadList, DownloadPriorityType::ASSETBUNDLE, ReportProgress);
    // Each round works on a list of its own, since NoteResult changes failList while the round
    // runs.
    for (int round = 0; round < ExtraRounds && !state->failList.empty(); ++round)
        co_await DownloadPatchAssetBundleList(state->failList.Values(), DownloadPriorityType::ASSETBUNDLE, ReportProgress);
    // Also after failures, so that the next start need not fetch the successful files again.
    SaveDownloadInfo();

    if (state->failList.empty()) {
        co_await Complete();
        co_return;
    }
    std::string failedPaths;
    // Two failed files a and b give "_a_b".
    for (const auto& [local, file] : state->failList)
        failedPaths += "_" + file.path;
    Call(state->delegate.updateError, failedPaths);
}

std::vector<PatchFileInfo> RemainingFiles()
{
    return state->patchlist.Values();
}

bool HasPatchList()
{
    // Streaming files are never fetched ahead, so this can be false while RemainingFiles still has
    // rows.
    return std::ranges::any_of(state->patchlist,
                               [](const auto& entry) { return !entry.second.HasLabel(AssetbundleLabel::STREAMING); });
}

std::uint64_t GetDownloadSize(const std::vector<PatchFileInfo>& files)
{
    // Sizes are 32-bit byte counts; two files of 3 GB would already overflow a sum of that width.
    std::uint64_t size = 0;
    for (const PatchFileInfo& file : files)
        size += file.mb;
    return size;
}

Load<DownloadErrorInfo> DownloadAssetBundleAsObservable(const PatchFileInfo& info, DownloadPriorityType type)
{
    const auto download =
        BMDownloader::DownloadAsyncAsObservable(info.RemoteUrl(), info.LocalPath(), type, ExpectedFile{info.mb, info.crc});
    // Bound to the state and not to the caller, so the result is noted even if nobody waits for it
    // any longer.
    download.Subscribe(&state->lifetime, [info](const DownloadErrorInfo& result) { NoteResult(info, result.ok); });
    return download;
}

Sequence DownloadPatchAssetBundleList(std::vector<PatchFileInfo> files, DownloadPriorityType type,
                                      std::function<void(const PatchFileInfo&)> fetched)
{
    std::vector<Sequence> fetches;
    // The fetches refer to this sequence's own parameters, which stay alive because it waits for
    // all of them. A failed file only skips its callback and does not stop the others.
    for (const PatchFileInfo& file : files)
        fetches.push_back([&]() -> Sequence {
            if ((co_await DownloadAssetBundleAsObservable(file, type)).ok)
                fetched(file);
        });
    co_await AllOf(std::move(fetches));
}

void SaveDownloadInfo()
{
    for (const auto& [local, file] : state->successList)
        Record(file);
    WriteLocalList();
}

void SaveDownloadInfo(const PatchFileInfo& info)
{
    Record(info);
    WriteLocalList();
}

void DiscardDamagedFiles()
{
    // Goes over the values and not the table, since Discard removes rows from it. Every recorded
    // file is read whole, which takes time with much content.
    for (const PatchFileInfo& file : state->oldCRC.Values())
        if (Crc32(Files::Read(file.LocalPath()).value_or("")) != file.crc)
            Discard(file.LocalPath());
}

// True means that the copy does not serve: there is none, or its checksum differs. Sizes are not
// compared here.
bool CheckCompareFile(const PatchFileInfo* check, const PatchFileInfo& crc)
{
    return !check || check->crc != crc.crc;
}

} // namespace BMPatcher
