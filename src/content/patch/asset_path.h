#pragma once

#include <string>

struct PatchVersionInfo;

// Where content comes from and where it is kept. Addresses and folders end with "/".
namespace BMAssetPath {

// The info files of this edition on the content host.
std::string ServerInfoCDN();
std::string PatchInfoCDN();

// The content of this version: its lists, its packs and its movies. Empty until the start-up has chosen a patch-info row.
void SetSourceAssetBundleURL(const PatchVersionInfo& patchInfo);
std::string InfoDownloadingURL();
std::string BaseDownloadingURL();
std::string movieDownloadingURL();

// The local folders of info files and lists, of packs, and of movies.
std::string downloadTargetBromworks();
std::string downloadTargetAssetBundle();
std::string downloadTargetMovie();
// The folder of the packs that are shipped with the application.
std::string BSABromworks();

// The names of the lists: all packs, all movies, and what each pack holds.
std::string downloadJson();
inline constexpr const char* downloadMovieJson = "copyMovie.json";
inline constexpr const char* downloadAssetListJson = "assetList.json";
inline constexpr const char* downloadAssetListJsonGz = "assetList.json.gz";
// The path of the list of what has been downloaded.
std::string localAssetJson();

} // namespace BMAssetPath
