#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRUnitInfo;

// A choice among heroes. Closing it without a choice says nothing.
struct PBUnitSelect : PopupBoxArg {
    OPENS(PopupboxUnitSelect)

    std::int32_t descID = 0;
    std::vector<Ref<BRUnitInfo>> unitList;
    std::vector<Ref<BRUnitInfo>> filterUnit;
    Subject<Ref<BRUnitInfo>> OnSelectUnit;
};
