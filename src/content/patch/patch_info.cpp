/*
 * Fetches the operator's rows for this version and picks the one that applies. UpdateDownloadInfo
 * replaces the stored rows after a good download; otherwise it keeps them and publishes an error.
 * GetPatchVersionInfo searches these rows, so in a real build it answers none until a download has
 * succeeded. Failures of the patch lists go out through the same stream.
 */
#include "content/patch/patch_info.h"

#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "content/texts/bm_string.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/platform/application.h"

std::string PatchVersionInfo::UpdateMessage() const
{
    // A message that is not a number is shown as it stands, in the Korean edition too.
    const auto id = Settings::Current().IsKoreanEdition() ? ParseInt(message) : std::nullopt;
    return id ? BMString::GetBuildString(*id) : message;
}

namespace BMPatcher {

namespace {

struct State {
    CDNPathInfo realPatchInfo;
    Subject<BMError> downloadScriptFile;
};

Managed<State> state;

} // namespace

Load<DownloadErrorInfo> DownloadFile(const std::string& baseUrl, const std::string& name, const std::string& outputPath)
{
    // Without this, a failed download would leave the old copy for a later read to take as
    // current.
    Files::Delete(outputPath + name);
    return BMDownloader::DownloadAsyncAsObservable(baseUrl + name, outputPath + name, DownloadPriorityType::IMMEDIATE);
}

Stream<BMError> OnDownloadScriptFile()
{
    return state->downloadScriptFile;
}

void ReportScriptFileError()
{
    state->downloadScriptFile.Publish(BMError::Error_CheckServerInfo);
}

Sequence UpdateDownloadInfo()
{
    // Version 1.2.3 asks for real_patchinfo123.json.
    const std::string name = "real_patchinfo" + Replace(Settings::Current().version, ".", "") + ".json";
    const std::string folder = BMAssetPath::downloadTargetBromworks();
    const bool ok = (co_await DownloadFile(BMAssetPath::PatchInfoCDN(), name, folder)).ok;

    if (auto file = ok ? ReadJsonFile<CDNPathInfo>(folder + name) : std::nullopt)
        state->realPatchInfo = *std::move(file);
    else
        ReportScriptFileError();
}

Ref<const PatchVersionInfo> GetPatchVersionInfo()
{
    const Settings& settings = Settings::Current();
    if (const auto& build = settings.bromserverInfo; !build.isReal)
        return Ref<PatchVersionInfo>::Of({.serverip = build.testServer, .serverport = build.testPort, .cdninfo = build.testCdn});

    for (const auto& row : state->realPatchInfo.rvInfo)
        if (row->devicetype == EnumName(settings.market) && row->version == settings.version)
            return row;
    return nullptr;
}

bool CompareEqualsPatchVersionInfo()
{
    const auto row = GetPatchVersionInfo();
    // No row counts as no change, so missing rows do not look like a move.
    return !row || row->ContentBase() == BMAssetPath::InfoDownloadingURL();
}

void RestartAppForAOS()
{
    Application::Restart();
}

} // namespace BMPatcher
