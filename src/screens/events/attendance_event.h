#pragma once

#include "base/enums/user_condition.h"
#include "net/session/request_guard.h"
#include "widgets/events/attendance_days.h"

class TimerUI;

// The days of an attendance event that the player takes part in. They follow his record, and claim what is due.
class AttendanceEventDays : public AttendanceDays {
public:
    FIELDS_OF(AttendanceDays)

    // The event for players of that kind. Without a record of it they stay as they are.
    void ShowWelcome(UserCondition userType, Link<TimerUI> countdown);
    // The event that is the same for all.
    void ShowSevenDays(Link<TimerUI> countdown);

private:
    void Follow();
    void UpdateUI();
    void Claim();

    std::optional<UserCondition> type; // none for the one that is the same for all
    Link<TimerUI> timer;
    RequestGuard request;
};

// The days of the event for one kind of player. Template: "common:EventAttendanceUI".
class EventAttendanceUI : public Component {
public:
    Link<AttendanceEventDays> days;
    Link<TimerUI> timer;
    UserCondition eventType{};
    FIELDS_OF(Component, days, timer, eventType)

protected:
    void Start() override { days->ShowWelcome(eventType, timer); }
};
