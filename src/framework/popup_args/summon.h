#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// One of its subjects fires when it closes: the first only after the yes button.
struct PBSelectSummon : PopupBoxArg {
    Subject<std::int32_t> subjectYes;
    Subject<std::int32_t> subjectNo;
};

struct PBDimensionGachaRatioNotice : PopupBoxArg {
    bool eventGachaRatio = false; // show the chances of the event's summon
};

// The heroes among whom relay points buy one.
struct PBDimensionRelayPointHeroSelect : PopupBoxArg {
    std::int32_t gachaID = 0;
    std::vector<std::int32_t> list;
};
