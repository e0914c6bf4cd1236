#pragma once
#include "engine/core/geometry.h"
#include "engine/scene/component.h"

// An orthographic view of the world along its object's +z axis. Canvases need none.
class Camera : public Component {
public:
    float orthographicSize = 5; // half the height of the view, in world units
    float farPlane = 1000;
    std::int32_t layers = -1; // a bit for each display layer that it sees
    FIELDS_OF(Component, orthographicSize, farPlane, layers)

    // The shown camera whose object is tagged "MainCamera", or none.
    static Link<Camera> Main();

    // On the screen's side x and y are pixels, and z is the depth in front of the camera.
    Vec3 WorldToScreen(Vec3 worldPoint) const;
    Vec3 ScreenToWorld(Vec3 screenPoint) const;

private:
    float PixelsPerUnit() const;
};
