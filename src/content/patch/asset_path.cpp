/*
 * Builds the addresses and folders of content from the current settings and one stored content
 * base. The info addresses need only the settings, so they work before a patch-info row is chosen;
 * the others on the host depend on SetSourceAssetBundleURL having run.
 */
#include "content/patch/asset_path.h"

#include "base/settings.h"
#include "content/patch/patch_info.h"
#include "engine/core/files.h"
#include "engine/core/managed.h"

namespace BMAssetPath {

namespace {

Managed<std::string> contentBase;

std::string EditionBase()
{
    const Settings& settings = Settings::Current();
    return settings.contentHost + (settings.IsKoreanEdition() ? "/aldervane/" : "/avglobal/");
}

// The base must already end with a slash. Without a base the result is empty rather than a bare
// "movie/", which could pass for an address.
std::string BelowContentBase(const std::string& folder)
{
    return contentBase->empty() ? "" : *contentBase + folder + "/";
}

} // namespace

std::string ServerInfoCDN()
{
    return EditionBase() + "serverinfo/";
}

std::string PatchInfoCDN()
{
    return EditionBase() + "patchinfo/";
}

void SetSourceAssetBundleURL(const PatchVersionInfo& patchInfo)
{
    *contentBase = patchInfo.ContentBase();
}

std::string InfoDownloadingURL()
{
    return *contentBase;
}

std::string BaseDownloadingURL()
{
    return BelowContentBase(Settings::Current().platform);
}

std::string movieDownloadingURL()
{
    return BelowContentBase("movie");
}

std::string downloadTargetBromworks()
{
    return Files::DataFolder() + "/bromworks/";
}

std::string downloadTargetAssetBundle()
{
    return downloadTargetBromworks() + "AssetBundle/";
}

std::string downloadTargetMovie()
{
    return downloadTargetBromworks() + "movie/";
}

std::string BSABromworks()
{
    return Files::ShippedFolder() + "/" + Settings::Current().platform + "/";
}

std::string downloadJson()
{
    // The platform in the name keeps this server list apart from the local list
    // "downloadInfo.json", which lies in the same folder.
    return "downloadInfo" + Settings::Current().platform + ".json";
}

std::string localAssetJson()
{
    return downloadTargetBromworks() + "downloadInfo.json";
}

} // namespace BMAssetPath
