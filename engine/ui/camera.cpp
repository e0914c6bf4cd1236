#include "engine/ui/camera.h"

#include "engine/platform/window.h"
#include "engine/scene/scene.h"
#include "engine/ui/screen.h"

COMPONENT(Camera)

namespace {

// A camera's scale does not change what it sees.
Matrix ViewOf(const Transform& transform)
{
    const Matrix& world = transform.WorldMatrix();
    const auto unit = [](Vec3 axis) { return axis / axis.Length(); };
    return {unit(world.right), unit(world.up), unit(world.forward), world.origin};
}

// A direction of the world along the axes of a view.
Vec3 Seen(const Matrix& view, Vec3 way)
{
    const auto along = [way](Vec3 axis) { return axis.x * way.x + axis.y * way.y + axis.z * way.z; };
    return {along(view.right), along(view.up), along(view.forward)};
}

} // namespace

Link<Camera> Camera::Main()
{
    const auto object = Scene::FindByTag("MainCamera");
    return object ? object->Get<Camera>() : nullptr;
}

Vec3 Camera::WorldToScreen(Vec3 worldPoint) const
{
    const Matrix view = ViewOf(Object()->transform);
    const Vec3 seen = Seen(view, worldPoint - view.origin);
    const Vec2 pixels = Window::Size() / 2 + seen.XY() * PixelsPerUnit();
    return {pixels.x, pixels.y, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screenPoint) const
{
    const Vec2 seen = (screenPoint.XY() - Window::Size() / 2) / PixelsPerUnit();
    return ViewOf(Object()->transform).Point({seen.x, seen.y, screenPoint.z});
}

Affine Camera::Project(const Matrix& space) const
{
    const Matrix view = ViewOf(Object()->transform);
    const float scale = PixelsPerUnit();
    const auto onScreen = [&](Vec3 way) { return Seen(view, way).XY() * scale; };
    return {onScreen(space.right), onScreen(space.up), Window::Size() / 2 + onScreen(space.origin - view.origin)};
}

float Camera::PixelsPerUnit() const
{
    return Screen::FromCanvas({0, Window::ReferenceHeight}).y / (2 * orthographicSize);
}
