/*
 * Counts seconds down on a label and publishes a time-out one second after showing 0. Init stops
 * the running coroutine and starts the next one in the same slot, while chosen seconds also pulse
 * on a second label. A press is merely passed on to subscribers and does not itself stop the
 * countdown.
 */
#include "widgets/timers/timer_button.h"

#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"

COMPONENT(TimerButton)

namespace {

constexpr std::int32_t LastSeconds = 3;
constexpr std::int32_t PulseInterval = 5;

} // namespace

void TimerButton::Init(std::int32_t seconds)
{
    StopTimer();
    timerText->SetText(seconds);
    countdown = RunWith(this, CountDown(seconds));
}

void TimerButton::Start()
{
    btn->OnPress().Subscribe(this, [this] { _subjectConfirm.Publish(0); });
}

Sequence TimerButton::CountDown(std::int32_t seconds)
{
    for (std::int32_t left = seconds; left >= 0; --left) {
        timerText->SetText(left);
        // From 15 this pulses at 15, 10, 5, 3, 2, 1 and 0.
        if (left <= LastSeconds || left % PulseInterval == 0)
            Pulse(left);
        co_await Seconds(1);
    }
    _subjectTimeOut.Publish(0);
}

void TimerButton::Pulse(std::int32_t number)
{
    const TweenSequence pulse = BMScene::Sequence();
    if (!pulse)
        return;
    // A finished pulse leaves the copy swollen, faded and hidden, so all three are undone before
    // the next.
    const auto copy = timerTextForAni->Object();
    copy->Show(true);
    copy->transform.SetLocalScale(1);
    timerTextForAni->SetText(number);
    timerTextForAni->SetColor(Color::White());
    pulse.Append(Tweens::Scale(copy, aniScaleValue, aniScaleDuration).SetEase(aniScaleEase))
        .Join(Tweens::Fade(timerTextForAni->text(), 0, aniScaleDuration).SetEase(aniScaleEase))
        .OnComplete([copy] { ShowPart(copy, false); });
}
