/*
 * Works out which center server the game connects to and which pages go with it. The two updates
 * download JSON files from the content host and put their entries into the shared state, from
 * which the lookups read. GetServerInfo tries its sources in a fixed order: the chosen group, the
 * test servers of a build that isn't live, the beta server of the patch-info row, and last the
 * directory. It is more than a lookup, since the beta case can change the player's saved nation
 * and language.
 */
#include "account/server_info.h"

#include "account/firebase_message.h"
#include "account/server_groups.h"
#include "base/enums/nation.h"
#include "base/records/account/br_server_group_info.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "content/patch/patch_info.h"
#include "content/texts/bm_string.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"

namespace BMServerInfo {

namespace {

constexpr std::int32_t GlobalServers = 0;
constexpr std::int32_t BetaServers = 1;
constexpr std::int32_t LiveServers = 2;

// Of the servers that the directory doesn't name.
constexpr std::int32_t FirstTestServerText = 1;
constexpr std::int32_t BetaServerText = 21010;
constexpr std::int32_t KoreanTestServerText = 31703;
constexpr std::int32_t GlobalTestServerText = 34645;
constexpr std::int32_t JapaneseTestServerText = 35424;

struct CDNDownloadServerInfo {
    std::vector<DownloadServerInfo> centerInfo;

    FIELDS(centerInfo)
};

struct DownloadServerDNSInfo {
    std::string adress;
    std::string ip;

    FIELDS(adress, ip)
};

struct CDNDownloadServerDNSInfo {
    std::vector<DownloadServerDNSInfo> dnsInfo;

    FIELDS(dnsInfo)
};

struct State {
    // Also open to change from outside, because centerInfo() returns a reference to it.
    std::vector<DownloadServerInfo> centerInfo;
    OrderedMap<std::string, std::string> dnsInfo;
    Subject<BMError> downloadScriptFile;
};

Managed<State> state;

// Any number other than those for the live and the global servers leads to the beta file.
std::string ServerInfoFile(std::int32_t server)
{
    if (server == LiveServers)
        return "real_serverinfo.json";
    return server == GlobalServers ? "global_serverinfo.json" : "beta_serverinfo.json";
}

Load<DownloadErrorInfo> Download(const std::string& name)
{
    return BMPatcher::DownloadFile(BMAssetPath::ServerInfoCDN(), name, BMAssetPath::downloadTargetBromworks());
}

template<class File> std::optional<File> ReadDownloaded(const std::string& name, const DownloadErrorInfo& download)
{
    // A failed download gives nothing, even if a copy from an earlier run still lies in the
    // folder.
    return download.ok ? ReadJsonFile<File>(BMAssetPath::downloadTargetBromworks() + name) : std::nullopt;
}

std::optional<DownloadServerInfo> EntryOf(std::int32_t nation)
{
    const auto entry = std::ranges::find(state->centerInfo, nation, &DownloadServerInfo::nationID);
    return entry == state->centerInfo.end() ? std::nullopt : std::optional(*entry);
}

// With the name and the pages of its nation, or else of the first.
DownloadServerInfo Completed(DownloadServerInfo server)
{
    if (state->centerInfo.empty())
        return server;
    // Starts from the directory's entry and puts the server's own nation, address and port over
    // it. If the directory lists only nations A and B, a server for C gets A's name and pages but
    // stays with C. The nationName that a test or beta server brought along therefore lasts only
    // when the directory is empty.
    DownloadServerInfo complete = EntryOf(server.nationID).value_or(state->centerInfo.front());
    complete.nationID = server.nationID;
    complete.centerServerIP = std::move(server.centerServerIP);
    complete.serverport = server.serverport;
    return complete;
}

DownloadServerInfo TestServerOf(std::int32_t nation)
{
    const ResourceServerInfoData& build = Settings::Current().bromserverInfo;
    // Outside the Korean build one test server stands for all nations; only the Korean build has
    // separate ones for US and JP.
    if (!BMAuth::CheckKoreanBuild())
        return {nation, build.testServer, build.testPort, GlobalTestServerText};
    switch (static_cast<Nation>(nation)) {
    case Nation::US: return {nation, build.testServer2, build.testPort2, GlobalTestServerText};
    case Nation::JP: return {nation, build.testServer3, build.testPort3, JapaneseTestServerText};
    default: return {nation, build.testServer, build.testPort, KoreanTestServerText};
    }
}

DownloadServerInfo BetaServerOf(const PatchVersionInfo& row)
{
    const AuthState& options = BMAuth::State();
    const auto nation = static_cast<Nation>(options.selectNationID);
    // Label type 0 admits neither JP nor US, so such a player is moved to KR. After that the
    // condition no longer holds, and later calls change nothing until one of the two is chosen
    // again.
    if (row.labeltype == 0 && (nation == Nation::JP || nation == Nation::US)) {
        BMAuth::Change([](AuthState& moved) { moved.selectNationID = moved.selectLanguage = ToInt(Nation::KR); });
        // Only after the change above, because the language has moved together with the nation and
        // the texts have to be loaded anew for it.
        BMString::LoadStringInfo();
        BMString::LoadBuildStringInfoScript();
    }
    // Reads the nation from options again, not from the local copy, which was taken before the
    // move.
    return {options.selectNationID, row.serverip, row.serverport, BetaServerText};
}

// Asks GetServerInfo afresh each time, so a page follows a change of group or nation, and the move
// to KR in the beta case can also be set off by asking for a page.
std::string PageOf(std::string DownloadServerInfo::* page)
{
    return GetServerInfo().value_or(DownloadServerInfo()).*page;
}

} // namespace

Sequence UpdateDownloadServerInfo()
{
    // Without a row the sequence ends quietly: no error is published, and the directory stays as
    // it was.
    const auto row = BMPatcher::GetPatchVersionInfo();
    if (!row)
        co_return;
    const std::string name = ServerInfoFile(row->server);
    const auto file = ReadDownloaded<CDNDownloadServerInfo>(name, co_await Download(name));
    // Entries are added behind those already there. EntryOf takes the first match, so for the same
    // nation an earlier entry wins.
    if (file)
        std::ranges::copy(file->centerInfo, std::back_inserter(state->centerInfo));
    else
        state->downloadScriptFile.Publish(BMError::Error_CheckServerInfo);
}

Sequence UpdateDownloadDNSInfo()
{
    const std::string name = "dnsinfo.json";
    const auto file = ReadDownloaded<CDNDownloadServerDNSInfo>(name, co_await Download(name));
    // This failure is logged but not published on OnDownloadScriptFile, since the game can go on
    // without the file: GetIp then returns the host names unchanged.
    if (!file)
        Log::Warning("{} can't be had, so the servers' names are resolved by the system", name);
    for (const auto& host : file.value_or(CDNDownloadServerDNSInfo()).dnsInfo)
        state->dnsInfo.Add(host.adress, host.ip);
}

Stream<BMError> OnDownloadScriptFile()
{
    return state->downloadScriptFile;
}

std::vector<DownloadServerInfo>& centerInfo()
{
    return state->centerInfo;
}

std::optional<DownloadServerInfo> GetServerInfo()
{
    const std::int32_t nation = BMAuth::State().selectNationID;
    // A chosen group decides in every kind of build. It supplies only nation, address and port;
    // Completed adds the name and the pages.
    if (const auto group = BMAuth::GetCurrentSelectServer())
        return Completed({nation, group->serverInfo->CenterServerIp, group->serverInfo->CenterServerPort});
    if (!BMFirebaseMessage::IsReal())
        return Completed(TestServerOf(nation));
    if (const auto row = BMPatcher::GetPatchVersionInfo(); row && row->server == BetaServers)
        return Completed(BetaServerOf(*row));
    // Unlike the cases above, this one doesn't fall back to the first entry: a nation that the
    // directory lacks gives none.
    return EntryOf(nation);
}

std::vector<DownloadServerInfo> GetNationServerList()
{
    if (BMFirebaseMessage::IsReal())
        return state->centerInfo;
    // These entries don't pass through Completed, so they keep their own text ids as names. The
    // first gets a name of its own in place of the one that TestServerOf gave it.
    DownloadServerInfo first = TestServerOf(BMAuth::CheckKoreanBuild() ? ToInt(Nation::KR) : BMAuth::State().selectNationID);
    first.nationName = FirstTestServerText;
    if (!BMAuth::CheckKoreanBuild())
        return {first};
    return {first, TestServerOf(ToInt(Nation::US)), TestServerOf(ToInt(Nation::JP))};
}

std::string GetServerNoticePageInfo()
{
    return PageOf(&DownloadServerInfo::noticePage);
}

std::string GetServerGuidePageInfo()
{
    return PageOf(&DownloadServerInfo::guidePage);
}

std::string GetServerTermPageInfo()
{
    return PageOf(&DownloadServerInfo::termPage);
}

std::string GetServerPrivacyPageInfo()
{
    return PageOf(&DownloadServerInfo::privacyPage);
}

std::string GetServerSupportMailInfo()
{
    return PageOf(&DownloadServerInfo::supportMail);
}

std::string GetIp(const std::string& adress)
{
    return state->dnsInfo.Get(adress, adress);
}

} // namespace BMServerInfo
