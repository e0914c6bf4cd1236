#pragma once

#include "engine/flow/stream.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/value_stream.h"
#include "engine/ui/graphics/image.h"

// A value chosen along a horizontal track: the rectangle of the knob's parent, or without a knob its own.
class Slider : public Control {
public:
    float Value() const { return value; }
    // Clamped, and rounded if it takes whole numbers.
    void SetValue(float next);
    float MaxValue() const { return maxValue; }
    void SetRange(float least, float greatest);
    void SetWholeNumbers(bool on);

    // The present value at once, then every change, by player or code.
    Stream<float> OnValue() { return told.Open(value); }

    bool Takes(Gesture gesture) const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

protected:
    void Shown() override;

private:
    void Follow(const PointerEvent& event);
    void ShowValue();

    float value = 0;
    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    Link<Image> fill;       // gets the fill amount
    Link<SceneObject> knob; // is anchored along its parent
    FIELDS_OF(Control, value, minValue, maxValue, wholeNumbers, fill, knob)

    ValueStream<float> told;
};
