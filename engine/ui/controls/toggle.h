#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/method_call.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/toggle_group.h"
#include "engine/ui/controls/value_stream.h"

// A check box, tab or switch.
class Toggle : public Control {
public:
    bool IsOn() const { return isOn; }
    // Setting the held value does nothing.
    void SetOn(bool on);

    // The present value at once, then every change, by player or code. Changes during a scene change are not told.
    Stream<bool> OnValue() { return told.Open(isOn); }
    // Each time it goes on, and at once if it is on.
    Stream<> OnSwitchedOn() { return OnValue().NotNone().AsSignal(); }
    // Only the player's presses, with the state that each leaves.
    Stream<bool> OnPress() const { return presses; }
    // As the player would.
    void Press();

    void SetGroup(Link<ToggleGroup> value);

    void OnPointerPress(const PointerEvent& event) override;

protected:
    void Created() override;
    void ApplyOwnLooks() override;

private:
    void JoinGroup();
    void ShowState();
    void MoveKnob(double seconds);

    bool isOn = false;
    Link<ToggleGroup> group;
    Link<Graphic> check; // drawn only while on
    std::vector<Link<SceneObject>> shownWhenOn, shownWhenOff;
    std::vector<StateLook> onLook;
    Link<SceneObject> knob; // of a switch: it stands at the place for off, and slides right by `knobTravel`
    float knobTravel = 0;
    std::vector<MethodCall> onChange;
    FIELDS_OF(Control, isOn, group, check, shownWhenOn, shownWhenOff, onLook, knob, knobTravel, onChange)

    ValueStream<bool> told;
    Subject<bool> presses;
};
