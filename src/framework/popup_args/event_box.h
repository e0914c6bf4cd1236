#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BRResourceInfo;

// The question before the event box is filled anew. The caller sends the request.
struct PBResetEventGacha : PopupBoxArg {
    OPENS(PopupBoxBuyResetEventGacha)

    Ref<BRResourceInfo> cost;
    Subject<std::int32_t> subjectBuy;
};
