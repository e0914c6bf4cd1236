#include "engine/ui/controls/button.h"

#include "engine/core/managed.h"

COMPONENT(Button)

namespace {

constexpr double PressInterval = 0.3;

Managed<std::function<void()>> pressSound;

} // namespace

Stream<> Button::OnSilentPress()
{
    sound = false;
    return presses;
}

void Button::Press()
{
    if (!IsShown() || !IsUsable())
        return;
    const bool isWithinLimit = !lastPress || Clock::RealTime() - *lastPress >= ToMicros(PressInterval);
    if (isWithinLimit)
        lastPress = Clock::RealTime();
    if (isWithinLimit && sound && presses.HasSubscribers() && *pressSound)
        Guard("the press sound", *pressSound);

    InvokeAll(onPress);
    everyPress.Publish();
    if (isWithinLimit)
        presses.Publish();
}

void Button::SetPressSound(std::function<void()> play)
{
    *pressSound = std::move(play);
}

void Button::OnPointerPress(const PointerEvent& event)
{
    if (event.IsPrimary())
        Press();
}
