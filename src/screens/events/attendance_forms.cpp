// Attendance events: the forms of the event box, and the same days as panels.
#include "content/rows/event_rows.h"
#include "screens/events/attendance_event.h"
#include "widgets/events/event_banners.h"
#include "widgets/events/event_form_ui.h"

// Template: "common:EventForm_5".
class EventSevenDayFormUI : public EventFormUI {
public:
    Link<EventBanner2> banner;
    Link<AttendanceEventDays> days;
    FIELDS_OF(EventFormUI, banner, days)

    void InitForm(const EventFormArg& arg) override
    {
        banner->initEventBanner2(*arg.event);
        // The banner doubles as the countdown: UpdateUI sets the end time from the player's record
        // on it, after the banner's own set-up.
        days->ShowSevenDays(banner);
    }
};
COMPONENT(EventSevenDayFormUI)

// Template: "common:EventForm_9".
class EventSevenDayFormUI2 : public EventFormUI {
public:
    Link<EventBanner2> banner;
    Link<AttendanceEventDays> days;
    FIELDS_OF(EventFormUI, banner, days)

    void InitForm(const EventFormArg& arg) override
    {
        banner->initEventBanner2(*arg.event);
        // The kind of player comes with the form's argument and picks both the record and the
        // gifts. Without a record ShowWelcome does nothing, and the banner stays as
        // initEventBanner2 left it.
        days->ShowWelcome(arg.userType, banner);
    }
};
COMPONENT(EventSevenDayFormUI2)

// Template: "common:EventForm_6".
class EventForeDayFormUI : public EventFormUI {
public:
    Link<EventBanner3> banner;
    Link<AttendanceEventDays> days;
    FIELDS_OF(EventFormUI, banner, days)

    void InitForm(const EventFormArg& arg) override
    {
        banner->initEventBanner3(*arg.event);
        // Works as in EventSevenDayFormUI2 and differs only in the banner's type, as the number of
        // days comes from the gift table.
        days->ShowWelcome(arg.userType, banner);
    }
};
COMPONENT(EventForeDayFormUI)

// Template: "common:EventAttendanceUI2".
class EventAttendanceUI2 : public Component {
public:
    Link<AttendanceEventDays> days;
    Link<TimerUI> timer;
    FIELDS_OF(Component, days, timer)

protected:
    // There is no form argument here, so the days start with the component and count down on a
    // timer of their own.
    void Start() override { days->ShowSevenDays(timer); }
};
COMPONENT(EventAttendanceUI2)
