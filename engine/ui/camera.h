#pragma once

#include "engine/core/geometry.h"
#include "engine/draw/affine.h"
#include "engine/scene/component.h"

struct Matrix;

// An orthographic view of the world along its object's +z axis. Only a canvas that names it is seen through it.
class Camera : public Component {
public:
    float orthographicSize = 5; // half the height of the view, in world units; a screen narrower than 16:9 shows more
    float farPlane = 1000;
    std::int32_t layers = -1; // a bit for each display layer that it sees
    FIELDS_OF(Component, orthographicSize, farPlane, layers)

    // The shown camera whose object is tagged "MainCamera", or none.
    static Link<Camera> Main();

    // On the screen's side x and y are pixels, and z is the depth in front of the camera.
    Vec3 WorldToScreen(Vec3 worldPoint) const;
    Vec3 ScreenToWorld(Vec3 screenPoint) const;
    // Leads from the x-y plane of a space in the world to the screen.
    Affine Project(const Matrix& space) const;

private:
    float PixelsPerUnit() const;
};
