#pragma once

#include "base/enums/e_popupbox_type.h"
#include "framework/popups/popup_box_arg.h"

#include <span>

// A fitting argument for a popup, with which the viewer and the tests open it. A popup without an example gets the empty one.
struct PopupExample {
    EPopupboxType type;
    Ref<PopupBoxArg> (*argument)(); // may also set up the player's state
    std::string_view variant = {};  // tells further examples of one type apart: "PopupboxYesNo.icon"
    bool hasOverlay = true;
};

std::span<const PopupExample> PopupExamples();
