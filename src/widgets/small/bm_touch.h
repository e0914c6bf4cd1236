#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

// Converts the points of touches for drags, tooltips and floating windows.
class BMTouch : public Component {
public:
    Link<SceneObject> touchCanvasRectTransform;
    FIELDS_OF(Component, touchCanvasRectTransform)

    static Link<BMTouch> Instance();

    // From pixels to the units of a canvas, both counted from the lower left; without a canvas, of its own.
    Vec2 ConvertScreenPointToCanvasPoint(Vec2 screenPoint, Link<SceneObject> canvasRectTransform = {}) const;
};
