#pragma once

#include "widgets/timers/blinking_timer.h"

// The hours, minutes and seconds until a time.
class TimerUI : public BlinkingTimer {
public:
    FIELDS_OF(BlinkingTimer)

    void SetTime(DateTime time);
    bool IsTimeOver() const;

    // For good: it turns grey, and shows zeros or the numbers of SetTimerText.
    void Stop();
    void SetTimerText(std::int32_t hours, std::int32_t minutes, std::int32_t seconds);

protected:
    void UpdateText() override;
    bool IsRunning() const override { return init && !stop; }

    DateTime endTime;
    bool init = false; // it has an end time
    bool stop = false;
    bool setTimer = false; // it has the numbers of SetTimerText
};

// The days, hours, minutes and seconds until a time. Its numbers go on when it is stopped.
class DayTimerUI : public TimerUI {
public:
    FIELDS_OF(TimerUI)

protected:
    void UpdateText() override;
};
