#pragma once

#include "engine/flow/clock.h"
#include "engine/flow/stream.h"
#include "engine/scene/method_call.h"
#include "engine/ui/controls/control.h"

class Button : public Control {
public:
    // At most one press in 0.3 s of real time, with the press sound. Limit and sound are the button's, not each subscriber's.
    Stream<> OnPress() const { return presses; }
    // The same, and turns this button's sound off.
    Stream<> OnSilentPress();
    // Unlimited and silent.
    Stream<> EveryPress() const { return everyPress; }

    // As the player would: nothing happens while it is hidden or not usable.
    void Press();

    // How the game plays the press sound.
    static void SetPressSound(std::function<void()> play);

    void OnPointerPress(const PointerEvent& event) override;

private:
    bool sound = true;
    std::vector<MethodCall> onPress; // called at every press
    FIELDS_OF(Control, sound, onPress)

    Subject<> presses, everyPress;
    std::optional<Micros> lastPress;
};
