#pragma once

#include "framework/popups/popup_box_arg.h"

struct PBHelpContentHeroPass2 : PopupBoxArg {
    std::int32_t passType = -1;
    std::vector<std::int32_t> strs; // the paragraphs after the pass's own
};

struct PBBuyHeroPass2Point : PopupBoxArg {
    std::int32_t passType = -1;
};
