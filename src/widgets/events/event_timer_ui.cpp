/*
 * Registers a timer that adds only its target event.
 */
#include "widgets/events/event_timer_ui.h"

COMPONENT(EventTimerUI)
