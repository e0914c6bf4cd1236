#pragma once

#include "content/texts/bm_string.h"
#include "engine/core/enum.h"
#include "engine/core/format.h"

// The built-in texts of the start-up and the patch, which are there before any table has been downloaded.
enum class BuildText {
    NoticeTitle = 1003,
    DownloadTitle = 1004,
    DownloadQuestion = 1005,  // MiB
    UpdateFailed = 1008,      // the files that failed
    VersionUnknown = 1009,    // the version
    DownloadProgress = 1011,  // percent, MiB done, MiB in all, MiB a second
    UpdateRecommended = 1012, // the version
    UpdateTitle = 1013,
    LoadingProgress = 1016, // step, steps
    LoadingCaption = 1069,
    ServerUnreachable = 1070,
    DownloadRetried = "startUp.downloadRetried"_text,   // how often
    TablesUnreadable = "startUp.tablesUnreadable"_text, // the table's error
};

template<class... Arguments> std::string TextOf(BuildText text, const Arguments&... arguments)
{
    return Format(BMString::GetBuildString(ToInt(text)), arguments...);
}
