#pragma once

#include "framework/popups/popup_box_arg.h"

// The war buffs that the guild has now.
struct PBGuildWarsBuffSelect : PopupBoxArg {
    OPENS(PopupboxGuildWarsBuffSelect)

    std::vector<std::int32_t> buffs;
};

// Those that are marked in the list of all war buffs.
struct PBGuildWarsBuffInfo : PopupBoxArg {
    OPENS(PopupboxGuildWarsBuffInfo)

    std::vector<std::int32_t> buffs;
};
