#include "widgets/timers/blinking_timer.h"

#include "data/player/server_time.h"

void BlinkingTimer::VisibleObject()
{
    if (!IsRunning())
        return;
    const bool isPlainsTurn = !timerEffect || timerEffect->Object()->IsOn();
    ShowLabels(isPlainsTurn, !isPlainsTurn);
}

void BlinkingTimer::Start()
{
    ShowLabels(false, false);
    Interval(1).StartWith().Subscribe(this, [this] {
        UpdateText();
        VisibleObject();
    });
}

TimeSpan BlinkingTimer::TimeUntil(DateTime end)
{
    return BMUserInfo::IsTimeReached(end) ? TimeSpan() : end - BMUserInfo::GetTime();
}

void BlinkingTimer::ShowLabels(bool plain, bool highlighted)
{
    textTimer->Object()->Show(plain);
    ShowPart(timerEffect, highlighted);
}
