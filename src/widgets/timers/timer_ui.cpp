/*
 * Draws the time left until an end time, or a fixed grey reading once stopped. SetTime stores the
 * end and redraws at once. TimerUI tests for stopped before it looks at the end time, so a late
 * SetTime does not bring a stopped one back to counting.
 */
#include "widgets/timers/timer_ui.h"

#include "framework/extensions/times.h"

COMPONENT(TimerUI)
COMPONENT(DayTimerUI)

namespace {

constexpr Color StoppedColor{0.5f, 0.5f, 0.5f, 1};

} // namespace

void TimerUI::SetTime(DateTime time)
{
    endTime = time;
    init = true;
    UpdateText();
    VisibleObject();
}

bool TimerUI::IsTimeOver() const
{
    return BromExtentions::IsTimeOver(endTime);
}

void TimerUI::Stop()
{
    ShowLabels(true, false);
    textTimer->SetColor(StoppedColor);
    stop = true;
}

void TimerUI::SetTimerText(std::int32_t hours, std::int32_t minutes, std::int32_t seconds)
{
    textTimer->Object()->Show(true);
    textTimer->SetText(hours, minutes, seconds);
    setTimer = true;
}

void TimerUI::UpdateText()
{
    if (stop) {
        textTimer->Object()->Show(true);
        if (!setTimer)
            textTimer->SetText(0, 0, 0);
    } else if (init) {
        const TimeSpan left = TimeUntil(endTime);
        // Hours are a total because no days are shown here: 1 day and 2 hours read as 26.
        SetTexts(left.TotalHours(), left.Minutes(), left.Seconds());
    } else {
        SetTexts("", "", "");
    }
}

void DayTimerUI::UpdateText()
{
    if (!init)
        return SetTexts("", "", "", "");
    const TimeSpan left = TimeUntil(endTime);
    SetTexts(left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}
