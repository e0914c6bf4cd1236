#include "account/server_info.h"

#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "content/patch/patch_info.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"

namespace BMServerInfo {

namespace {

constexpr std::int32_t GlobalServers = 0;
constexpr std::int32_t LiveServers = 2;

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
    std::vector<DownloadServerInfo> centerInfo;
    OrderedMap<std::string, std::string> dnsInfo;
    Subject<BMError> downloadScriptFile;
};

Managed<State> state;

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

// One that is missing or unreadable is reported, and reads as empty.
template<class File> File ReadDownloaded(const std::string& name)
{
    const auto file = ReadJsonFile<File>(BMAssetPath::downloadTargetBromworks() + name);
    if (!file)
        state->downloadScriptFile.Publish(BMError::Error_CheckServerInfo);
    return file.value_or(File());
}

} // namespace

Sequence UpdateDownloadServerInfo()
{
    const auto row = BMPatcher::GetPatchVersionInfo();
    if (!row)
        co_return;
    const std::string name = ServerInfoFile(row->server);
    co_await Download(name);
    std::ranges::copy(ReadDownloaded<CDNDownloadServerInfo>(name).centerInfo, std::back_inserter(state->centerInfo));
}

Sequence UpdateDownloadDNSInfo()
{
    const std::string name = "dnsinfo.json";
    co_await Download(name);
    for (const auto& host : ReadDownloaded<CDNDownloadServerDNSInfo>(name).dnsInfo)
        state->dnsInfo.Add(host.adress, host.ip);
}

Stream<BMError> OnDownloadScriptFile()
{
    return state->downloadScriptFile;
}

const std::vector<DownloadServerInfo>& centerInfo()
{
    return state->centerInfo;
}

std::string GetIp(const std::string& adress)
{
    return state->dnsInfo.Get(adress, adress);
}

} // namespace BMServerInfo
