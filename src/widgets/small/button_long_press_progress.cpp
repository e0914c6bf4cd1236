/*
 * Counts how long its object is held and fires whenever the present wait has run out, each wait
 * shorter than the last down to a floor. The pointer handlers merely set a flag; Update does the
 * counting and resets the waits once the flag is off. That reset leaves hasFired alone, so
 * OnPressOrHold can still recognise the button press that ends a hold and drop it.
 */
#include "widgets/small/button_long_press_progress.h"

#include "engine/flow/clock.h"
#include "engine/ui/controls/button.h"
#include "framework/sound/bm_sound.h"

COMPONENT(ButtonLongPressProgress)

namespace {

// Shares of the first wait.
constexpr float Shortening = 0.1f;
constexpr float ShortestWait = 0.3f;

} // namespace

Stream<> ButtonLongPressProgress::OnPressOrHold()
{
    const auto presses = Object()->Get<Button>()->EveryPress().Where([this] {
        ClearTime();
        // Reading the flag also clears it, so a single press is dropped after a hold and the next
        // one counts again.
        if (std::exchange(hasFired, false))
            return false;
        BMSound::Instance()->PlayAudioClipTouchSound();
        return true;
    });
    return presses.Merge(subject.AsSignal());
}

void ButtonLongPressProgress::OnPointerDown(const PointerEvent& event)
{
    if (!event.IsPrimary())
        return;
    bPress = true;
    hasFired = false;
}

void ButtonLongPressProgress::Update()
{
    if (!bPress)
        return Reset();
    currentTimer += Clock::DeltaTime();
    if (currentTimer <= maxTimer)
        return ShowProgress(currentTimer / maxTimer);

    ShowProgress(1);
    // With a timer of 1 the waits last 1, 0.9, 0.8 and so on, and stay at 0.3 from the eighth on.
    percent = std::max(percent - Shortening, ShortestWait);
    currentTimer = 0;
    maxTimer = percent * timer;
    hasFired = true;
    subject.Publish(this);
}

void ButtonLongPressProgress::Reset()
{
    bPress = false;
    currentTimer = 0;
    percent = 1;
    maxTimer = timer;
    ShowProgress(0);
}

void ButtonLongPressProgress::ShowProgress(float share)
{
    if (progressImage)
        progressImage->SetFillAmount(share);
}
