/*
 * Arguments for the help and the point purchase of a hero pass, whose passType is -1 until set.
 */
#pragma once

#include "framework/popups/popup_box_arg.h"

struct PBHelpContentHeroPass2 : PopupBoxArg {
    OPENS(PopupBoxHelpContentHeroPass2)

    std::int32_t passType = -1;
    std::vector<std::int32_t> strs; // the paragraphs after the pass's own
};

struct PBBuyHeroPass2Point : PopupBoxArg {
    OPENS(PopupBoxBuyHeroPass2Point)

    std::int32_t passType = -1;
};
