#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRContentsRanker;

struct PBRankerDetailProfile : PopupBoxArg {
    OPENS(PopupRankerDetailProfile)

    Ref<BRContentsRanker> info;
    std::int32_t unitID = -1;  // the hero of his party that is shown first
    bool bDisplayGrade = true; // his tier is shown
};
