#include "content/patch/patch_list.h"

#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"

#include <filesystem>

namespace {

// Whether a path names a file inside whatever folder it is joined to.
bool StaysInside(const std::string& path)
{
    if (path.find_first_of(std::string_view("\\\0", 2)) != std::string::npos)
        return false;
    const auto normal = std::filesystem::path(path).lexically_normal();
    return normal.is_relative() && normal.has_filename() && normal != "." && *normal.begin() != "..";
}

// A line feed after every comma between members, and none inside a text.
std::string WithLineFeeds(std::string_view json)
{
    std::string lines;
    bool inText = false;
    bool escaped = false;
    for (const char character : json) {
        lines += character;
        if (character == '"' && !escaped)
            inText = !inText;
        if (character == ',' && !inText)
            lines += '\n';
        escaped = character == '\\' && !escaped;
    }
    return lines;
}

} // namespace

std::string PatchFileInfo::RemoteUrl() const
{
    return (assetbundle ? BMAssetPath::BaseDownloadingURL() : BMAssetPath::movieDownloadingURL()) + path;
}

std::string PatchFileInfo::LocalPath() const
{
    return (assetbundle ? BMAssetPath::downloadTargetAssetBundle() : BMAssetPath::downloadTargetMovie()) + path;
}

std::optional<PatchInfo> PatchInfo::Read(const std::string& file)
{
    auto list = ReadJsonFile<PatchInfo>(file);
    if (!list)
        return std::nullopt;

    // Older clients wrote a line feed after the commas inside a path too.
    for (PatchFileInfo& row : list->patchlist)
        std::erase(row.path, '\n');
    std::erase_if(list->patchlist, [&](const PatchFileInfo& row) {
        if (StaysInside(row.path))
            return false;
        Log::Warning("{}: the path \"{}\" leads out of its folder", file, row.path);
        return true;
    });
    return list;
}

void PatchInfo::Write(const std::string& file) const
{
    Files::WriteLater(file, WithLineFeeds(ToJson(*this)));
}
