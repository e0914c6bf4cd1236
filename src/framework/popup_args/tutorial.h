#pragma once

#include "framework/popups/popup_box_arg.h"

struct TutorialEvent;

// For a popup that the tutorial may open too.
struct PBTutorialArg : PopupBoxArg {
    bool isTutorialUI = false;
    Ref<TutorialEvent> eventItem; // that has opened it
};
