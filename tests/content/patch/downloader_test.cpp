/*
 * Runs BMDownloader against the fixture's ContentServer and checks which downloads start when, how
 * failures are retried and what is left on disk. A test queues files through Queue, then either
 * steps one frame at a time with StartedInAFrame to see the order, or lets frames pass in ResultOf
 * until a download is done. The requests and errors gathered on the way are taken from the fixture
 * afterwards.
 */
#include "content/patch/downloader.h"

#include "engine/core/coding/compression.h"
#include "engine/core/files.h"
#include "engine/platform/web_request.h"
#include "support/patch_test.h"

#include <filesystem>

namespace {

using enum DownloadPriorityType;
using Fault = ContentServer::Fault;
using Paths = std::vector<std::string>;

const std::string Content(40'000, 'x');

class Downloader : public PatchTest {
protected:
    static std::string Local(const std::string& name) { return Files::DataFolder() + "/files/" + name; }

    // The size and checksum go along with the request, so a short or garbled answer counts as a
    // failure. Queueing a name again puts the same content and adds a second request for the same
    // local file.
    Load<DownloadErrorInfo> Queue(const std::string& name, DownloadPriorityType type)
    {
        server->Put("/files/" + name, Content);
        return BMDownloader::DownloadAsyncAsObservable(server->Address() + "/files/" + name, Local(name), type,
                                                       ExpectedFile{std::ssize(Content), Crc32(Content)});
    }

    static DownloadErrorInfo ResultOf(const Load<DownloadErrorInfo>& download)
    {
        EXPECT_TRUE(PassUntil([&] { return download.IsDone(); }));
        return download.Value();
    }

    // The downloads that begin in the next frame.
    Paths StartedInAFrame()
    {
        Paths started;
        // The sink refers to the local list, so the one that SetSink returned must be back in
        // place before the method ends.
        const auto sink = Log::SetSink([&](Log::Level, std::string_view line) {
            if (line.find("download start") != line.npos)
                started.emplace_back(line.substr(line.rfind('/') + 1));
        });
        Frames();
        Log::SetSink(sink);
        return started;
    }
};

TEST_F(Downloader, EachLineHasItsOwnLimitAndTheMostUrgentStartsFirst)
{
    // The first letter of a name picks its priority. Stalled downloads keep their places, which
    // makes the limits visible.
    for (const char* name : {"b1", "b2", "b3", "a1", "a2", "a3", "a4", "i1"}) {
        server->Inject(std::string("/files/") + name, Fault::Stall);
        Queue(name, name[0] == 'b' ? BACKGROUND : name[0] == 'a' ? ASSETBUNDLE : IMMEDIATE);
    }
    // The first call raises b2, the second does not lower it again. Six files are then needed: i1,
    // b2 and a1 to a4.
    Queue("b2", ASSETBUNDLE);
    Queue("b2", BACKGROUND);
    EXPECT_EQ(BMDownloader::Needed().total, 6 * std::ssize(Content)) << "all that screens wait for";

    EXPECT_EQ(StartedInAFrame(), Paths{"i1"});
    // Four run at once here, so a4 has to wait. Of the background files just b1 starts, and b3
    // waits behind it.
    EXPECT_EQ(StartedInAFrame(), (Paths{"b2", "a1", "a2", "a3"}));
    EXPECT_EQ(StartedInAFrame(), Paths{"b1"});
    EXPECT_EQ(StartedInAFrame(), Paths{});
}

TEST_F(Downloader, AFileThatAScreenBeginsToNeedNoLongerLetsOthersPass)
{
    server->Inject("/files/other", Fault::Stall);
    Queue("other", ASSETBUNDLE);
    EXPECT_EQ(StartedInAFrame(), Paths{"other"});
    const auto file = Queue("file", BACKGROUND);
    EXPECT_EQ(StartedInAFrame(), Paths{"file"});
    Queue("file", IMMEDIATE);
    EXPECT_TRUE(PassUntil([&] { return file.IsDone(); }, 5));
}

TEST_F(Downloader, AFailedBackgroundFileGoesToTheBackOfItsLine)
{
    server->Inject("/files/first", Fault::ServerError, 1);
    const auto first = Queue("first", BACKGROUND);
    Queue("second", BACKGROUND);
    // Joins the download that is already queued: both loads succeed, yet the server sees two
    // requests for this file, the failed one and its repeat.
    const auto again = Queue("first", BACKGROUND);

    EXPECT_TRUE(ResultOf(first).ok);
    EXPECT_TRUE(again.Value().ok);
    EXPECT_EQ(TakeRequests(), (Paths{"first", "second", "first"}));
    EXPECT_EQ(Files::Read(Local("first")), Content);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Downloader, AFileThatAScreenBeginsToNeedWhileItIsFetchedIsTriedAgainBeforeTheOthers)
{
    server->Inject("/files/first", Fault::ServerError, 1);
    const auto first = Queue("first", BACKGROUND);
    EXPECT_EQ(StartedInAFrame(), Paths{"first"});
    for (const char* name : {"b1", "b2", "b3"}) {
        server->Inject(std::string("/files/") + name, Fault::Stall);
        Queue(name, BACKGROUND);
    }
    // Raised while its first attempt is running. That attempt fails, b1 gets the background place,
    // and the repeat goes ahead of b2 and b3.
    Queue("first", IMMEDIATE);

    EXPECT_TRUE(ResultOf(first).ok);
    EXPECT_EQ(TakeRequests(), (Paths{"first", "b1", "first"}));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Downloader, EveryFaultIsTriedFourTimesAndLeavesTheOldFileAlone)
{
    const std::pair<Fault, const char*> cases[] = {
        {Fault::NotFound, "404"}, {Fault::ServerError, "500"},           {Fault::Stall, "does not answer"},
        {Fault::Cut, "partial"},  {Fault::TooShort, "instead of 40000"}, {Fault::Garbled, "checksum"},
    };
    Files::Write(Local("pack"), "old");
    for (const auto& [fault, reason] : cases) {
        // A short limit keeps the four stalled attempts brief; the other faults must not run into
        // it.
        WebRequest::SetStallLimit(fault == Fault::Stall ? 0.2 : 20);
        server->Inject("/files/pack", fault);
        const Micros began = Clock::RealTime();
        const DownloadErrorInfo result = ResultOf(Queue("pack", ASSETBUNDLE));

        EXPECT_FALSE(result.ok) << reason;
        EXPECT_NE(result.error.find(reason), std::string::npos) << result.error;
        EXPECT_EQ(TakeErrors().size(), 4u) << reason;
        // Between four attempts lie three waits, of 1, 2 and 4 seconds, so a failure takes at
        // least 7.
        EXPECT_GE(Clock::RealTime() - began, ToMicros(1 + 2 + 4)) << "a network that is away for a moment uses up no attempts";
        EXPECT_EQ(Files::Read(Local("pack")), "old");
        EXPECT_FALSE(Files::Exists(Local("pack.part")));
    }
}

TEST_F(Downloader, AFullDiskFailsTheAttemptAndTheNextOneSucceeds)
{
    Files::CreateFolder(Local(""));
    // Writing to /dev/full fails for lack of space. The next attempt can succeed only if it no
    // longer writes through this link.
    std::filesystem::create_symlink("/dev/full", Local("pack.part"));
    EXPECT_TRUE(ResultOf(Queue("pack", ASSETBUNDLE)).ok);
    EXPECT_NE(TakeErrors().at(0).find("No space left"), std::string::npos);
    EXPECT_EQ(Files::Read(Local("pack")), Content);
}

TEST_F(Downloader, OnlyWebAddressesAreFetchedAndWhatCannotComeIsNotRetried)
{
    Files::Write(Local("secret"), "of this device");
    // The first address names a file that exists, so it fails for its scheme and not for a missing
    // file. One error each means one attempt.
    for (const std::string& address : {"file://" + Local("secret"), server->Address() + "/files/that no list names"}) {
        EXPECT_FALSE(ResultOf(BMDownloader::DownloadAsyncAsObservable(address, Local("copy"), IMMEDIATE)).ok);
        EXPECT_EQ(TakeErrors().size(), 1u) << address;
    }
}

} // namespace
