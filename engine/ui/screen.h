#pragma once

#include "engine/core/geometry.h"
#include "engine/draw/affine.h"
#include "engine/scene/transform.h"

// Between the screen's pixels and the canvases' units. Both count from the lower left.
namespace Screen {

float PixelsPerUnit();
// The screen in units: 1280 x 720, with one side longer where its shape differs.
Vec2 CanvasSize();

// For points and movements alike.
Vec2 ToCanvas(Vec2 pixels);
Vec2 FromCanvas(Vec2 units);

// Leads from the space of an object on a canvas to the screen.
Affine PlaceOf(const Transform& transform);
// The upright rectangle of the screen that holds `rect`, or the object's rectangle.
Rect Bounds(const Affine& place, const Rect& rect);
Rect Bounds(const Transform& transform);

// A point of the screen in the object's own space; none when the object is seen edge on or has no scale.
std::optional<Vec2> ToLocal(const Transform& transform, Vec2 screenPoint);
// `margin` widens the rectangle on every side.
bool Contains(const Transform& transform, Vec2 screenPoint, float margin = 0);

} // namespace Screen
