/*
 * Plays whole patch rounds against the fixture's server: packs and movies are served, Patch runs
 * to its end, and the requests and the files on the device show what the patcher decided. Patch
 * answers with "complete", "list error", or an underscore and the name of a file that kept
 * failing. Relaunch stands for a new start of the game, after which the local list and the files
 * are all that is left to go by. What a second round requests is therefore what the patcher found
 * missing or wrong.
 */
#include "content/patch/patcher.h"

#include "content/patch/asset_path.h"
#include "content/patch/background_download.h"
#include "content/patch/catalog.h"
#include "engine/core/coding/compression.h"
#include "engine/core/files.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "support/patch_test.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace {

using Fault = ContentServer::Fault;
using Paths = std::vector<std::string>;

class Patcher : public PatchTest {
protected:
    // Sorted, so that a test need not fix the order in which parallel downloads reach the server.
    Paths SortedRequests()
    {
        Paths requests = TakeRequests();
        std::ranges::sort(requests);
        return requests;
    }
};

TEST_F(Patcher, TheStartUpFetchesWhatItNeedsOnceAndTheBackgroundTheRest)
{
    ServePack("default", "DEFAULT");
    ServePack("never", "STREAMING");
    ServePack("level2", "LEVEL2");
    ServePack("folder/level1", "LEVEL1");
    ServePack("with,comma", "LEVEL0");
    ServeMovie("story.mp4", "moving pictures");
    EXPECT_EQ(Patch(), "complete");
    // LEVEL0, LEVEL1 and the movie come at the start; LEVEL2 and DEFAULT are left to the
    // background, and the STREAMING pack is requested by neither.
    EXPECT_EQ(SortedRequests(), (Paths{"Android", "folder/level1", "story.mp4", "with,comma"}));
    EXPECT_TRUE(BMPatcher::HasPatchList());

    const auto& background = BMPatcher::backgroundAssetBundle();
    BMPatcher::DownloadBackgroundAssetBundles();
    // The second call must not queue anything twice: two requests follow, not four.
    BMPatcher::DownloadBackgroundAssetBundles();
    ASSERT_TRUE(PassUntil([&] { return !background.IsDownloading(); }));
    EXPECT_EQ(TakeRequests(), (Paths{"level2", "default"}));
    EXPECT_EQ(background.GetCurrentDownloadSize(), background.GetTotalDownloadSize());

    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(TakeRequests(), Paths{});
    EXPECT_FALSE(BMPatcher::HasPatchList());
}

TEST_F(Patcher, WhatIsChangedWithdrawnOrLostIsSetRight)
{
    for (const char* pack : {"same", "changed", "withdrawn", "lost", "cut"})
        ServePack(pack, "LEVEL0");
    // A DEFAULT pack is not fetched by Patch, so the file written under this name below has no
    // entry in the local list.
    ServePack("unrecorded", "DEFAULT");
    // Shares its name with a pack. Withdrawing the movie later must delete the movie and leave the
    // pack, without a new request for it.
    ServeMovie("same", "a movie that is named like a pack");
    ASSERT_EQ(Patch(), "complete");

    ServePack("changed", "LEVEL0", {{"b.json", "[]"}});
    Withdraw("withdrawn");
    movieList = {};
    PublishLists();
    Files::Delete(BMAssetPath::downloadTargetAssetBundle() + "lost");
    // Two bytes in place of the pack: the local list still records it, so the file itself has to
    // give it away.
    Files::Write(BMAssetPath::downloadTargetAssetBundle() + "cut", "PK");
    Files::Write(BMAssetPath::downloadTargetAssetBundle() + "unrecorded", "of an older version");
    Relaunch();

    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(SortedRequests(), (Paths{"changed", "cut", "lost"}));
    EXPECT_FALSE(IsOnDevice("withdrawn") || IsOnDevice("unrecorded") ||
                 Files::Exists(BMAssetPath::downloadTargetMovie() + "same"));
}

TEST_F(Patcher, FilesThatKeepFailingAreNamedAndTheOthersAreNotLost)
{
    for (const char* pack : {"a", "good", "shaky"})
        ServePack(pack, "LEVEL0");
    server->Inject("/Android/a", Fault::Garbled);
    // One failure less than the twelve requests a file gets in one Patch, so the last attempt
    // brings it home.
    server->Inject("/Android/shaky", Fault::Cut, 11);
    EXPECT_EQ(Patch(), "_a");
    // Twelve requests are three rounds of the downloader's four attempts.
    EXPECT_EQ(std::ranges::count(TakeRequests(), "a"), 12);
    TakeErrors();

    server->ClearFaults();
    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    // The good and the shaky pack were recorded although the patch as a whole failed, so they are
    // not fetched again.
    EXPECT_EQ(TakeRequests(), Paths{"a"});
}

TEST_F(Patcher, OnASlowLineALargeFileShowsProgressAsItComes)
{
    std::string noise(400'000, ' ');
    // Random letters carry about 4.7 bits each, so even compressed the pack keeps more than
    // 230'000 bytes, enough to be on the line for several reports.
    std::ranges::generate(noise, [] { return static_cast<char>(Random::Range('a', 'z')); });
    ServePack("large", "LEVEL0", {{"a.json", noise}});
    server->SetLine({.megabits = 8, .delay = 0.01});

    std::vector<std::uint64_t> reports;
    Patch([&](std::uint64_t bytes) { reports.push_back(bytes); });
    EXPECT_GE(reports.size(), 4u);
    EXPECT_TRUE(std::ranges::is_sorted(reports));
    EXPECT_EQ(reports.back(), BMPatcher::GetDownloadSize(packList.patchlist));
}

TEST_F(Patcher, AListThatCannotBeHadIsReportedAndNothingIsDeleted)
{
    ServePack("kept", "LEVEL0");
    ASSERT_EQ(Patch(), "complete");

    for (const char* list : {"/downloadInfoAndroid.json", "/copyMovie.json", "/assetList.json.gz"})
        for (const Fault fault : {Fault::NotFound, Fault::TooShort}) {
            // One list fails at a time, while the other two can be had.
            server->Inject(list, fault);
            EXPECT_EQ(Patch(), "list error") << list;
            server->ClearFaults();
        }
    TakeErrors();
    // Valid JSON that lists nothing. Taken at its word it would withdraw every pack, and "kept"
    // would be deleted.
    server->Put("/downloadInfoAndroid.json", "{}");
    EXPECT_EQ(Patch(), "list error") << "an empty list";
    EXPECT_TRUE(IsOnDevice("kept"));
    PublishLists();
    EXPECT_EQ(Patch(), "complete");
}

TEST_F(Patcher, WhatStandsInTheWayIsRemoved)
{
    ServePack("deep/pack", "LEVEL0");
    const std::string packs = BMAssetPath::downloadTargetAssetBundle();
    const std::string own = BMAssetPath::downloadTargetBromworks();
    // Cutting the last slash turns a folder's path into that of a file, which then stands where
    // the folder belongs. The paths that end in "/file" do the reverse and make a folder where a
    // file belongs.
    for (const std::string& obstacle : {own.substr(0, own.size() - 1), packs.substr(0, packs.size() - 1), packs + "deep",
                                        packs + "deep/pack/file", packs + "deep/pack.part/file", own + "assetList.json/file"}) {
        // Empties the folder for each obstacle, so that the pack has to be written anew and meets
        // it.
        Files::Delete(own.substr(0, own.size() - 1));
        Files::Write(obstacle, "in the way");
        Relaunch();
        EXPECT_EQ(Patch(), "complete") << obstacle;
    }
}

TEST_F(Patcher, APackWithAFlippedBitIsFetchedAgainAtTheNextStart)
{
    for (const char* pack : {"read", "unread", "sound"})
        ServePack(pack, "LEVEL0", {{"a.json", "the text of the entry"}});
    ASSERT_EQ(Patch(), "complete");
    for (const char* pack : {"read", "unread"}) {
        constexpr std::size_t InsideTheEntry = 40;
        std::string bytes = *Files::Read(BMAssetPath::downloadTargetAssetBundle() + pack);
        // The size stays the same, so the damage shows in the content alone.
        bytes[InsideTheEntry] ^= 1;
        Files::Write(BMAssetPath::downloadTargetAssetBundle() + pack, bytes);
    }

    // Reading the damaged entry yields nothing, reports one error and removes the pack, so the
    // next start misses it.
    EXPECT_FALSE(Pack::Open("read", BMAssetPath::downloadTargetAssetBundle() + "read")->Read("a.json"));
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_FALSE(IsOnDevice("read"));
    // Nobody has opened "unread", so its damage must be found without a reader. The pack "sound"
    // has to survive the check.
    BMPatcher::DiscardDamagedFiles();

    TakeRequests();
    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(SortedRequests(), (Paths{"read", "unread"}));
}

TEST_F(Patcher, ADownloadEndsWhenItOutgrowsItsListedSize)
{
    ServePack("endless", "LEVEL0");
    // Replaces the body after the lists were published: they still give the size of the small
    // pack, which the answer soon passes.
    server->Put("/Android/endless", std::string(100'000, 'x'));
    EXPECT_EQ(Patch(), "_endless");
    EXPECT_THAT(TakeErrors(), testing::Each(testing::HasSubstr("too long")));
}

TEST_F(Patcher, PathsThatLeadOutsideAreNeitherWrittenNorDeleted)
{
    const std::string victim = Files::DataFolder() + "/victim";
    Files::Write(victim, "mine");
    // The local list claims a file outside the folder that the new list does not name. Treated
    // like a withdrawn pack, it would be deleted.
    PatchInfo{.patchlist = {{true, "../../victim", 1, 4, "LEVEL0"}}}.Write(BMAssetPath::localAssetJson());
    // An absolute path, one that climbs out, two that end at a folder, and an empty one. They are
    // passed over without failing the patch.
    for (const std::string& path :
         {victim, std::string("a/../../../victim"), std::string(".."), std::string("a/.."), std::string()})
        packList.patchlist.push_back({true, path, 2, 4, "LEVEL0"});
    PublishLists();

    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(TakeRequests(), Paths{"Android"});
    EXPECT_EQ(Files::Read(victim), "mine");
}

TEST_F(Patcher, TheLocalListIsReadInItsOldFormAndSetAsideWhenBroken)
{
    ServePack("a,b", "LEVEL0");
    ASSERT_EQ(Patch(), "complete");
    const std::string written = *Files::Read(BMAssetPath::localAssetJson());
    EXPECT_NE(written.find("\"path\":\"a,b\",\n"), std::string::npos);

    // The old form may have a line break after a comma inside a path. It has to be read as "a,b",
    // or the pack would seem withdrawn and be fetched again.
    Files::Write(BMAssetPath::localAssetJson(), Replace(written, "a,b", "a,\nb"));
    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(TakeRequests(), Paths{});

    // Half a list cannot be parsed. It is kept under another name, and the pack on the device is
    // recognised without a download.
    Files::Write(BMAssetPath::localAssetJson(), written.substr(0, written.size() / 2));
    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    EXPECT_EQ(TakeRequests(), Paths{}) << "the files themselves are whole";
    EXPECT_TRUE(Files::Exists(BMAssetPath::localAssetJson() + ".unreadable"));
}

// Each time a process of its own patches an empty folder, and is killed when another twentieth of the bytes has been sent.
TEST_F(Patcher, KilledAtAnyMomentTheNextStartFinishesThePatch)
{
    constexpr int Moments = 20;
    // Every movie has its own letter and length, so mixed up content would not match a checksum.
    // The 25 movies hold 1'050'000 bytes together, from 30'000 to 54'000 each.
    const auto noise = [](int seed) { return std::string(30'000 + 1'000 * seed, static_cast<char>('a' + seed)); };
    const auto serveAll = [&] {
        // Parent and child each make a server of their own, because a fork carries over only the
        // thread that calls it.
        server = std::make_unique<ContentServer>("no folder");
        ServeManifest(R"({"packs": []})");
        for (int number = 0; number < 25; ++number)
            ServeMovie(fmt::format("movie{}", number), noise(number));
    };
    const auto countWhole = [&] {
        // A movie may be missing, but one that stands under its final name must be complete.
        return std::ranges::count_if(movieList.patchlist, [](const PatchFileInfo& file) {
            const auto content = Files::Read(file.LocalPath());
            EXPECT_TRUE(!content || Crc32(*content) == file.crc) << file.path << " is not whole";
            return content.has_value();
        });
    };
    // With noexcept an exception ends the child at once, where otherwise it would unwind into the
    // child's copy of the test runner.
    const auto patchUntilKilled = [&](std::uint64_t bytes) noexcept {
        alarm(30); // in case it hangs
        serveAll();
        std::thread([&] {
            while (server->BytesSent() < bytes)
                std::this_thread::yield();
            raise(SIGKILL);
        }).detach();
        Patch();
        // Reached if the patch is done before the thread strikes. The child must not return into
        // the loop and go on testing.
        raise(SIGKILL);
    };
    serveAll();
    const std::uint64_t total = BMPatcher::GetDownloadSize(movieList.patchlist);

    for (int moment = 1; moment <= Moments; ++moment) {
        SCOPED_TRACE(moment);
        Files::Delete(BMAssetPath::downloadTargetBromworks());
        // No other thread may run when a process forks.
        server.reset();
        EngineTest::Relaunch();
        const pid_t child = fork();
        if (child == 0)
            patchUntilKilled(total * moment / Moments);
        waitpid(child, nullptr, 0);

        // A moment is about 52'500 bytes, or roughly one movie. Five are allowed for those still
        // on their way, so the first five moments ask for nothing and the last for 15.
        EXPECT_GE(countWhole(), moment - 5);
        serveAll();
        EXPECT_EQ(Patch(), "complete");
        EXPECT_EQ(countWhole(), 25);
    }
}

} // namespace
