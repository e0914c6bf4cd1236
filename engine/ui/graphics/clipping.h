#pragma once

#include "engine/scene/component.h"

// Cuts what lies below its object to the object's rectangle, for the eye and for touches.
class RectClip : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Shown() override;
    void Hidden() override;
};

// Cuts what lies below its object to the opaque part of the object's graphic. Touches are cut to the rectangle.
class Mask : public Component {
public:
    bool showGraphic = true; // false: the graphic is only the shape
    FIELDS_OF(Component, showGraphic)

protected:
    void Shown() override;
    void Hidden() override;
};
