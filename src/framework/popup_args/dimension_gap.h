/*
 * Arguments for the dimension gap's auto popup, with a subject for either answer, and for a
 * mission's reward.
 */
#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct PBDimensionGapAuto : PopupBoxArg {
    OPENS(PopupboxDimensionGapAuto)

    static constexpr std::int32_t NothingToClearText = 34842;

    bool btnActive = true;
    /* A text id, which stays NothingToClearText unless the caller sets another. */
    std::int32_t strDesc = NothingToClearText;
    Subject<std::int32_t> subjectYes, subjectNo;
};

struct PBDimensionGapStageMissionReward : PopupBoxArg {
    OPENS(PopupboxDimensionGapStageMissionReward)

    std::int32_t missionID = 0;
};
