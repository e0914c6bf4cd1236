#pragma once

#include "framework/popup_args/events.h"
#include "widgets/events/event_form_ui.h"

// An event that has a tab in the event box.
struct EventTab {
    EventCalendar window; // its uid is that of the form's row
    EventFormArg form;
    bool isInCalendar = true;
    bool (*hasAlarm)() = nullptr; // whether a gift waits in it; none for events that never tell
};

// The running events of that box, in the order of their tabs. An event whose data lead nowhere is left out and logged.
std::vector<EventTab> GatherEventTabs(std::int32_t mainContainerIcon);

// When the first of them ends; none if there are none.
std::optional<DateTime> FirstEndOfEvents(std::int32_t mainContainerIcon = -1);
