#include "engine/ui/camera.h"

#include "engine/platform/window.h"
#include "engine/scene/scene.h"

COMPONENT(Camera)

namespace {

// A camera's scale does not change what it sees.
Matrix ViewOf(const Transform& transform)
{
    return Matrix::Placement(transform.WorldPosition(), transform.WorldRotation(), {1, 1, 1});
}

} // namespace

Link<Camera> Camera::Main()
{
    const auto object = Scene::FindByTag("MainCamera");
    return object ? object->Get<Camera>() : nullptr;
}

Vec3 Camera::WorldToScreen(Vec3 worldPoint) const
{
    const Vec3 seen = ViewOf(Object()->transform).Inverse().value_or(Matrix{}).Point(worldPoint);
    const Vec2 pixels = Window::Size() / 2 + seen.XY() * PixelsPerUnit();
    return {pixels.x, pixels.y, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screenPoint) const
{
    const Vec2 seen = (screenPoint.XY() - Window::Size() / 2) / PixelsPerUnit();
    return ViewOf(Object()->transform).Point({seen.x, seen.y, screenPoint.z});
}

float Camera::PixelsPerUnit() const
{
    return Window::Size().y / (2 * orthographicSize);
}
