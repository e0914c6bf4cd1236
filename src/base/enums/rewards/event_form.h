#pragma once

#include "engine/core/enum.h"

// The form that presents an event. Its template is "EventForm_" with this number.
ENUM(EventForm,
    NONE = 0,
    MISSION_FORM = 1,
    TRADE_FORM = 2,
    PLAY_POINT_FORM = 3,
    MOVE_FORM = 4,
    SEVEN_DAY_ATTENDANCE_FORM = 5,
    FORE_DAY_ATTENDANCE_FORM = 6,
    MONTH_ATTENDANCE_FORM = 7,
    CALENDAR_FORM = 8,
    SEVEN_DAY_ATTENDANCE_FORM2 = 9)
