#include "widgets/timers/reset_timer_ui.h"

#include "data/player/server_time.h"

COMPONENT(ResetTimerUI)

namespace {

constexpr double SecondsToNextTry = 30;

} // namespace

void ResetTimerUI::SetResetTime(std::int32_t periodSeconds, DateTime lastReset, bool full)
{
    resetSecond = periodSeconds;
    lastResetTime = lastReset.AddSeconds(resetSecond);
    isFullTime = full;
    if (isFullTime)
        return ShowFull();
    // What should have come by then is asked for again a little later.
    if (const DateTime now = BMUserInfo::GetTime(); lastResetTime <= now)
        lastResetTime = now.AddSeconds(SecondsToNextTry);
    VisibleObject();
    UpdateText();
}

void ResetTimerUI::ShowFull()
{
    textFull->Object()->Show(true);
    ShowLabels(false, false);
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
    if (!isFullTime) {
        textFull->Object()->Show(false);
        return SetTexts(left.TotalMinutes(), left.Seconds());
    }
    ShowFull();
    resetTimerUI.Publish(0);
}
