/*
 * Carries what the popups for a commander's BGM and skills need. OPENS ties each record to its
 * popup. Listing and learning go by ids, while the two enhancements hold the commander's record
 * itself.
 */
#pragma once

#include "framework/popups/popup_box_arg.h"

struct BGMInfo;
struct BRCommanderInfo;
struct BRCommanderSkillInfo;

struct PBBgmList : PopupBoxArg {
    OPENS(PopupBgmList)

    std::int32_t commanderID = 0;
};

struct PBBgmEnhance : PopupBoxArg {
    OPENS(PopupBgmEnhance)

    Ref<BRCommanderInfo> commanderInfo;
    Ref<const BGMInfo> bgmInfo; // the grade that it has now
};

struct PBBgmLearn : PopupBoxArg {
    OPENS(PopupBgmLearn)

    std::int32_t commanderID = 0;
    std::int32_t bgmID = 0;
};

struct PBCommanderSkillEnhance : PopupBoxArg {
    OPENS(PopupCommanderSkillEnhance)

    Ref<BRCommanderInfo> commanderInfo;
    Ref<BRCommanderSkillInfo> skill;
};
