#pragma once

#include "framework/popups/popup_box_arg.h"

struct TutorialEvent;

// For a popup that the tutorial may open too.
struct PBTutorialArg : PopupBoxArg {
    explicit PBTutorialArg(EPopupboxType popup) : popup(popup) {}
    EPopupboxType Popup() const override { return popup; }

    const EPopupboxType popup;

    bool isTutorialUI = false;
    Ref<TutorialEvent> eventItem; // that has opened it
};
