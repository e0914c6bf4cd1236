#pragma once

#include "engine/scene/component.h"

// How the layout group above treats this object.
class LayoutElement : public Component {
public:
    bool IsIgnored() const { return ignored; }
    void SetIgnored(bool on);
    float Flexible() const { return flexible; }
    float MinLength() const { return minLength; }

protected:
    void Attached() override;
    void Detached() override;

private:
    bool ignored = false; // keeps its own place, as a background or a badge does
    float flexible = 0;   // its weight when a row or column shares out the length that is left
    float minLength = 0;  // what a flexible one gets before that
    FIELDS_OF(Component, ignored, flexible, minLength)
};
