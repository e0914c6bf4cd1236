#pragma once

#include "framework/popups/popup_box_arg.h"

struct BRUnitInfo;

struct PBSkillEnhance : PopupBoxArg {
    OPENS(PopupBoxSkillEnhance)

    Ref<BRUnitInfo> unitInfo;
    std::int32_t slot = 0; // of a chain skill: 0 to 2
};
