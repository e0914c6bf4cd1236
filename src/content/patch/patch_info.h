#pragma once

#include "base/enums/bm_error.h"
#include "content/patch/downloader.h"
#include "engine/core/fields.h"
#include "engine/flow/sequence.h"

ENUM(ServiceState, Service = 0, RecomUpdate = 1, Update = 2)

// What the operator says of one version on one platform: whether it may run, and where its content and its servers are.
struct PatchVersionInfo {
    std::string version;
    std::string devicetype; // the name of a MarketType
    ServiceState service = ServiceState::Service;
    std::int32_t server = 0; // the family of servers: 2 live, 0 global, any other beta
    std::string serverip;
    std::int32_t serverport = 0;
    std::string cdninfo;
    std::string message;
    std::string market;
    std::int32_t labeltype = 0;
    std::int32_t resourceVersion = 0;

    FIELDS(version, devicetype, service, server, serverip, serverport, cdninfo, message, market, labeltype, resourceVersion)

    // `cdninfo`, ending with "/".
    std::string ContentBase() const { return cdninfo.ends_with('/') ? cdninfo : cdninfo + "/"; }
    // `message`; in the Korean edition a number stands for the built-in text of that id.
    std::string UpdateMessage() const;
};

// The patch-info file.
struct CDNPathInfo {
    std::vector<Ref<PatchVersionInfo>> rvInfo;

    FIELDS(rvInfo)
};

namespace BMPatcher {

// Downloads `baseUrl + name` to `outputPath + name` on the most urgent line. An older copy is deleted first.
Load<DownloadErrorInfo> DownloadFile(const std::string& baseUrl, const std::string& name, const std::string& outputPath);

// Tells that the patch-info file, or one of the patch lists, could not be fetched or read.
Stream<BMError> OnDownloadScriptFile();
void ReportScriptFileError();

// Downloads and reads the patch-info file.
Sequence UpdateDownloadInfo();
// The row of this version and platform, or none. A test build makes it from its build record.
Ref<const PatchVersionInfo> GetPatchVersionInfo();

// Whether the content still is where it was at the start-up.
bool CompareEqualsPatchVersionInfo();
void RestartAppForAOS();

} // namespace BMPatcher
