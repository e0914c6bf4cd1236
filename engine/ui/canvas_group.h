#pragma once

#include "engine/scene/component.h"

// Fades a subtree, lets touches through it, or makes its controls unusable.
class CanvasGroup : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    bool BlocksTouches() const { return blocksTouches; }
    void SetBlocksTouches(bool on) { blocksTouches = on; }
    bool IsUsable() const { return usable; }
    void SetUsable(bool on);

protected:
    void Shown() override;
    void Hidden() override;

private:
    void RefreshControls();

    float alpha = 1;
    bool blocksTouches = true;
    bool usable = true;
    FIELDS_OF(Component, alpha, blocksTouches, usable)
};
