#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// A message with one button.
struct PBConfirm : PopupBoxArg {
    OPENS(PopupboxConfirm)

    std::string strDesc;
    std::int32_t strDescID = -1;          // shown when strDesc is empty
    Subject<std::int32_t> startBox;       // once the text stands
    Subject<std::int32_t> subjectConfirm; // however it closes
};
