#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

// Gives its object the size that the object's layout group, or else its graphic, prefers.
class Fitter : public Component {
public:
    void SetFits(bool fitsWidth, bool fitsHeight);
    bool Fits(int axis) const { return axis == 0 ? width : height; }
    float FittedLength(int axis) const;

protected:
    void Attached() override;
    void Detached() override;

private:
    bool width = false;
    bool height = false;
    Vec2 minSize{0, 0}; // -1: as long as its parent
    Vec2 maxSize{0, 0}; // 0: no limit
    FIELDS_OF(Component, width, height, minSize, maxSize)
};
