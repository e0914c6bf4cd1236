#pragma once

#include "engine/core/date_time.h"
#include "engine/core/geometry.h"
#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

struct BREventInfo;

// One notice of the server.
struct PBEvent : PopupBoxArg {
    OPENS(PopupboxEvent)

    Ref<BREventInfo> eventInfo;
};

// Several notices in one popup.
struct PBEventCombined : PopupBoxArg {
    OPENS(PopupBoxEventCombined)

    std::vector<Ref<BREventInfo>> listEvents;
};

// The box of all running events.
struct PBEventBox : PopupBoxArg {
    OPENS(PopupBoxEventBox)

    std::int32_t mainContainerIcon = -1; // shows the events whose rows name the same; -1 is the usual box
    bool calendarOff = false;
};

// When an event runs.
struct EventCalendar {
    std::int32_t eventListUID = -1;
    DateTime tmStart;
    DateTime tmEnd;
};

// What the calendar tells of one event, beside the place that was pressed.
struct PBEventInfo : PopupBoxArg {
    OPENS(PopupboxEventInfo)

    EventCalendar eventInfo;
    Vec3 position;              // of the event's icon, on the screen
    bool hasTab = false;        // whether its tab can be opened from here
    Subject<> subject;          // asks for that tab
    Subject<bool> subjectArrow; // true when it opens, false when it closes
};

struct PBFiestaEvent : PopupBoxArg {
    OPENS(PopupboxFiestaEvent)

    bool bShowDungeonView = false;
};
