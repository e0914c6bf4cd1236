#pragma once

#include "base/records/events/br_event_info.h"
#include "widgets/timers/timer_ui.h"

// The time until an event ends. Template: "common:TimerUI" with this class in place of the timer's.
class EventTimerUI : public TimerUI {
public:
    FIELDS_OF(TimerUI)

    Ref<BREventInfo> targetEvent;
};
