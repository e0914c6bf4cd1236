/*
 * Keeps an on/off state and brings all that depends on it into line: looks, knob, group, then
 * listeners. Both code and presses change it through SetOn, whose order matters, since telling
 * others can lead back into it. Created shows the state it finds without telling its own
 * listeners.
 */
#include "engine/ui/controls/toggle.h"

#include "engine/flow/tween.h"
#include "engine/ui/interface_parts.h"

COMPONENT(Toggle)

namespace {

constexpr double KnobSeconds = 0.12;

} // namespace

void Toggle::SetOn(bool on)
{
    // The new state is stored before anything reacts, so a nested call already sees it, and one
    // with the same value ends here.
    if (std::exchange(isOn, on) == on)
        return;
    ShowState();
    MoveKnob(IsShown() ? KnobSeconds : 0);
    JoinGroup();
    // Whoever heard of the other toggle going off may have undone this.
    if (isOn != on)
        return;
    told.Tell(on);
    if (!Scene::IsChanging())
        InvokeAll(onChange);
}

void Toggle::Press()
{
    if (!IsShown() || !IsUsable())
        return;
    // With allowSwitchOff false, pressing the toggle that is on leaves it on, yet the press is
    // still published, with true.
    const bool mustStayOn = isOn && group && !group->allowSwitchOff;
    if (!mustStayOn)
        SetOn(!isOn);
    presses.Publish(isOn);
}

void Toggle::SetGroup(Link<ToggleGroup> value)
{
    // Otherwise the old group would keep this toggle in its list and go on switching it off.
    if (group)
        group->Leave(*this);
    group = value;
    JoinGroup();
}

void Toggle::OnPointerPress(const PointerEvent& event)
{
    if (event.IsPrimary())
        Press();
}

void Toggle::Created()
{
    ShowState();
    MoveKnob(0);
    JoinGroup();
}

void Toggle::ApplyOwnLooks()
{
    if (isOn)
        Apply(onLook);
}

void Toggle::JoinGroup()
{
    if (!group || IsDestroyed())
        return;
    group->Join(*this);
    if (isOn)
        group->SwitchOffAllBut(this);
}

void Toggle::ShowState()
{
    if (check)
        check->SetEnabled(isOn);
    for (const auto& object : shownWhenOn)
        if (object)
            object->Show(isOn);
    for (const auto& object : shownWhenOff)
        if (object)
            object->Show(!isOn);
    RefreshLook();
}

void Toggle::MoveKnob(double seconds)
{
    if (!knob)
        return;
    const auto place = [object = knob.Get()](float x) { InterfaceParts::Of(*object).drawOffset.x = x; };
    const float goal = isOn ? knobTravel : 0;
    // Placed first, so that the tween below starts from the goal too and nothing slides.
    if (seconds == 0)
        place(goal);
    // Even a jump goes through a tween, which takes over from a slide still under way.
    Tween::To(knob.Get(), "knob", InterfaceParts::Peek(*knob).drawOffset.x, goal, seconds, place).InRealTime();
}
