#pragma once

#include "base/enums/modes/season_type.h"
#include "widgets/timers/blinking_timer.h"

// The days, hours and minutes until the player's season of one kind ends.
class SeasonTimerUI : public BlinkingTimer {
public:
    SeasonType seasonType = SeasonType::Weekly;
    FIELDS_OF(BlinkingTimer, seasonType)

protected:
    void UpdateText() override;
    bool IsRunning() const override { return true; }
};
