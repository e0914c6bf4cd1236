#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/input/pointer_handler.h"

// Fires again and again, ever faster, while its object is held.
class ButtonLongPressProgress : public PointerHandler {
public:
    Link<Image> progressImage; // fills up towards each event; may be none
    float timer = 1;           // seconds until the first
    FIELDS_OF(PointerHandler, progressImage, timer)

    Stream<Link<ButtonLongPressProgress>> OnLongPress() const { return subject; }
    // These events and every press of the button on its object, but for the press that ends a hold.
    Stream<> OnPressOrHold();
    // The wait for the next event begins anew.
    void ClearTime() { currentTimer = 0; }

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Touch || gesture == Gesture::Hover; }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { bPress = false; }
    void OnPointerExit(const PointerEvent&) override { bPress = false; }

protected:
    void Created() override { Reset(); }
    void Hidden() override { Reset(); }
    void Update() override;

private:
    void Reset();
    void ShowProgress(float share);

    bool bPress = false;
    bool hasFired = false; // since the pointer went down
    float currentTimer = 0;
    float percent = 1;  // of `timer`, that the present wait lasts
    float maxTimer = 0; // the same in seconds
    Subject<Link<ButtonLongPressProgress>> subject;
};
