/*
 * Runs one step from Play to Completed: it sends the start events, types the text, waits, and then
 * sends the end events. A touch, the timer and outside callers all end in Completed, which sets
 * the flag that TutorialSteps::Play waits for. The darkness and highlights go on at creation and
 * off at completion.
 */
#include "framework/story/tutorial_item.h"

#include "engine/flow/clock.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"
#include "framework/element_holders.h"
#include "framework/story/bm_tutorial.h"

COMPONENT(TutorialItem)

namespace {

constexpr double SecondsPerCharacter = 0.05;

} // namespace

void TutorialItem::Created()
{
    for (const auto* events : {&startEvent, &completeEvent})
        for (const auto& event : *events)
            event->eventItem = this;
    ShowPart(textCompleteEffect, false);

    // The button lies above the darkness.
    if (darkImage && uiCanvas) {
        darkImage->SetParent(uiCanvas);
        if (skipBtn)
            skipBtn->Object()->SetParent(uiCanvas);
    }
    ShowPart(darkImage, true);
    ShowHighlights(true);

    // The delay counts from creation, not from Play: with 0.3, presses in the first 0.3 seconds
    // are dropped.
    if (skipBtn)
        skipBtn->OnPress()
            .Where([opensAt = Clock::RealTime() + ToMicros(touchDelay)] { return Clock::RealTime() >= opensAt; })
            .Subscribe(this, [this] { Touch(); });
}

void TutorialItem::Touch()
{
    // The button may hang on uiCanvas by now, so hiding the step does not hide it too.
    if (!IsShown())
        return;
    // A step without text never types, so its first touch ends it.
    if (!textAni.IsPlaying())
        return Completed();
    if (const auto entrance = text->Object()->GetAbove<TweenAnimation>())
        entrance->Complete();
    textAni.Complete();
}

void TutorialItem::Play()
{
    BMTutorial::UpdateTutorialStepText(*this);
    for (const auto& event : startEvent)
        BMTutorial::SendEvent(event);
    if (startSave)
        SendSaveEvent();

    if (text)
        TypeText();
    else
        Run(Complete());
    if (ani)
        ani->Play();
}

void TutorialItem::TypeText()
{
    // A text of 20 characters takes 20 * 0.05 = 1 second; with an autoCompleteTime of 5 the step
    // then ends by itself after 6.
    const int length = text->CharacterCount();
    text->SetVisibleCharacters(0);
    textAni = Tweens::Reveal(text, length, length * SecondsPerCharacter).SetEase(Ease::Linear).OnComplete([this] {
        ShowPart(textCompleteEffect, true);
        if (IsShown())
            Run(Complete());
    });
}

Sequence TutorialItem::Complete()
{
    co_await Seconds(autoCompleteTime);
    if (autoComplete)
        Completed();
}

void TutorialItem::Completed()
{
    // The flag is set before the events go out, so a handler that calls back, or a timer that runs
    // out later, cannot send them twice.
    if (std::exchange(complete, true))
        return;
    ShowPart(darkImage, false);
    ShowHighlights(false);
    for (const auto& event : completeEvent)
        BMTutorial::SendEvent(event);
    if (endSave)
        SendSaveEvent();
}

void TutorialItem::SendSaveEvent()
{
    const auto save = Ref<TutorialEvent>::Make();
    save->tutorialEventType = TutorialEventType::SaveTutorialServer;
    save->eventItem = this;
    BMTutorial::SendEvent(save);
}

void TutorialItem::ShowHighlights(bool on)
{
    if (const auto highlights = Object()->Get<Pair2ImageUI>())
        for (const auto& image : {highlights->image1, highlights->image2})
            ShowPart(image, on);
}
