#pragma once

#include "widgets/timers/blinking_timer.h"

// The minutes and seconds until something recharges or may be refreshed.
class ResetTimerUI : public BlinkingTimer {
public:
    // Takes the numbers' place when the period has ended.
    Link<BCTMPro> textFull;
    FIELDS_OF(BlinkingTimer, textFull)

    // Begins a period of so many seconds. With `full` there is nothing to wait for.
    void SetResetTime(std::int32_t periodSeconds, DateTime lastReset, bool full);
    // The end of a period; at most once a second.
    Stream<std::int32_t> OnResetTimerUI() const;

protected:
    void UpdateText() override;
    bool IsRunning() const override { return !isFullTime; }

private:
    void ShowFull();

    DateTime lastResetTime; // holds the next reset
    std::int32_t resetSecond = 0;
    bool isFullTime = false;
    Subject<std::int32_t> resetTimerUI;
};
