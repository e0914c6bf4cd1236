#pragma once

#include "base/enums/user_condition.h"
#include "engine/scene/component.h"

class AttendanceEventDays;
class TimerUI;

// The days of the attendance event for one kind of player. Template: "common:EventAttendanceUI".
class EventAttendanceUI : public Component {
public:
    Link<AttendanceEventDays> days;
    Link<TimerUI> timer;
    UserCondition eventType{};
    FIELDS_OF(Component, days, timer, eventType)

protected:
    void Start() override;
};
