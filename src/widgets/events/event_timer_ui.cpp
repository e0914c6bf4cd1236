#include "widgets/events/event_timer_ui.h"

COMPONENT(EventTimerUI)

void EventTimerUI::SetEvent(Ref<BREventInfo> event)
{
    targetEvent = std::move(event);
    endTime = targetEvent->tmEnd;
    VisibleObject();
    UpdateText();
    init = true;
}
