#pragma once

#include "content/patch/patch_list.h"
#include "sample/server/content_server.h"
#include "support/engine_test.h"

// The base of tests that patch from a content server with a few made-up files.
class PatchTest : public EngineTest {
protected:
    using Entries = std::vector<std::pair<std::string, std::string>>;

    PatchTest();

    // Put a file on the server and on its lists, in the place of one with that path. The manifest pack is always there.
    void ServePack(const std::string& path, const std::string& label, const Entries& entries = {{"a.json", "[]"}});
    void ServeMovie(const std::string& path, const std::string& content);
    void ServeManifest(const std::string& json);
    void Withdraw(const std::string& path);

    // Patches as the start-up does. Answers "complete", "list error", or the text of the patcher's error.
    std::string Patch(std::function<void(std::uint64_t bytes)> progress = nullptr);
    // A new launch on the same data folder, with the same server.
    void Relaunch();

    // The paths of packs and movies that were asked for since the last call, in order.
    std::vector<std::string> TakeRequests();
    static bool IsOnDevice(const std::string& pack);

    std::unique_ptr<ContentServer> server = std::make_unique<ContentServer>("no folder");
    PatchInfo packList;
    PatchInfo movieList;

    // Serves the lists as they are now, and points the client at the server.
    void PublishLists();

private:
    void Serve(PatchInfo& list, PatchFileInfo row, const std::string& content);

    AssetListInAssetBundleTable contents;
    std::size_t requestsTaken = 0;
};
