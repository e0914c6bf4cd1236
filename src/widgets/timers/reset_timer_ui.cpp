#include "widgets/timers/reset_timer_ui.h"

#include "data/player/server_time.h"

COMPONENT(ResetTimerUI)

void ResetTimerUI::SetResetTime(std::int32_t periodSeconds, DateTime lastReset, bool full)
{
    resetSecond = periodSeconds;
    lastResetTime = lastReset.AddSeconds(resetSecond);
    isFullTime = full;
    VisibleObject();
    UpdateText();
}

Stream<std::int32_t> ResetTimerUI::OnResetTimerUI() const
{
    return resetTimerUI.ThrottleFirst(1);
}

// The event comes last, since a subscriber may begin the next period.
void ResetTimerUI::UpdateText()
{
    if (isFullTime)
        return;
    const TimeSpan left = lastResetTime - BMUserInfo::GetTime();
    isFullTime = left <= TimeSpan();
    textFull->Object()->Show(isFullTime);
    if (!isFullTime)
        return SetTexts(left.TotalMinutes(), left.Seconds());
    ShowLabels(false, false);
    resetTimerUI.Publish(0);
}
