/*
 * Turns a pointer's place along a track into a value between two bounds. Presses and drags both go
 * through Follow into SetValue, which rounds, clamps, moves fill and knob, and then tells the
 * value. Changes of range or rounding send the held value through it again.
 */
#include "engine/ui/controls/slider.h"

#include "engine/ui/screen.h"

COMPONENT(Slider)

void Slider::SetValue(float next)
{
    const float rounded = wholeNumbers ? std::round(next) : next;
    // Not std::clamp, which needs ordered bounds: a reversed range, or a value that is not a
    // number, gives minValue here.
    value = rounded > minValue ? std::min(rounded, std::max(minValue, maxValue)) : minValue;
    ShowValue();
    told.Tell(value);
}

void Slider::SetRange(float least, float greatest)
{
    minValue = least;
    maxValue = greatest;
    SetValue(value);
}

void Slider::SetWholeNumbers(bool on)
{
    wholeNumbers = on;
    SetValue(value);
}

bool Slider::Takes(Gesture gesture) const
{
    return gesture == Gesture::Drag || Control::Takes(gesture);
}

void Slider::OnPointerDown(const PointerEvent& event)
{
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event)
{
    Follow(event);
}

void Slider::Shown()
{
    Control::Shown();
    SetValue(value);
}

void Slider::Follow(const PointerEvent& event)
{
    const Transform& track = (knob ? knob->Parent() : Object())->transform;
    const auto point = Screen::ToLocal(track, event.position);
    const Rect rect = track.LocalRect();
    if (event.IsPrimary() && IsUsable() && point && rect.width > 0)
        SetValue(Lerp(minValue, maxValue, (point->x - rect.x) / rect.width));
}

void Slider::ShowValue()
{
    // A range from 10 to 30 with value 15 gives 0.25; an empty range gives 0 instead of dividing
    // by zero.
    const float share = maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
    if (fill)
        fill->SetFillAmount(share);
    if (knob)
        knob->transform.SetAnchors({share, knob->transform.AnchorMin().y}, {share, knob->transform.AnchorMax().y});
}
