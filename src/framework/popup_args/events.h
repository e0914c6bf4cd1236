#pragma once

#include "framework/popups/popup_box_arg.h"

struct BREventInfo;

// One notice of the server.
struct PBEvent : PopupBoxArg {
    Ref<BREventInfo> eventInfo;
};

// Several notices in one popup.
struct PBEventCombined : PopupBoxArg {
    std::vector<Ref<BREventInfo>> listEvents;
};

// The box of all running events.
struct PBEventBox : PopupBoxArg {
    std::int32_t mainContainerIcon = -1; // only the events with this icon; -1 for all
    bool calendarOff = false;
};

struct PBFiestaEvent : PopupBoxArg {
    bool bShowDungeonView = false;
};
