/*
 * Converts between window pixels and canvas units by one scale for both axes, and finds where
 * objects lie on the screen. PlaceOf gives the map from an object's space to pixels; Bounds
 * follows it forwards and ToLocal backwards. Contains tests in the object's own space, so a turned
 * rectangle is hit by its true shape and not by its bounds.
 */
#include "engine/ui/screen.h"

#include "engine/platform/window.h"
#include "engine/ui/canvas.h"

namespace Screen {

float PixelsPerUnit()
{
    const Vec2 pixels = Window::Size();
    // The smaller ratio keeps the whole reference area visible. For 1280 x 720, a window of 1920 x
    // 1440 gives min(1.5, 2) = 1.5, hence a canvas of 1280 x 960.
    const float scale = std::min(pixels.x / Window::ReferenceWidth, pixels.y / Window::ReferenceHeight);
    // A window without width or height would give 0, by which ToCanvas divides.
    return scale > 0 ? scale : 1;
}

Vec2 CanvasSize()
{
    return ToCanvas(Window::Size());
}

Vec2 ToCanvas(Vec2 pixels)
{
    return pixels / PixelsPerUnit();
}

Vec2 FromCanvas(Vec2 units)
{
    return units * PixelsPerUnit();
}

Affine PlaceOf(const Transform& transform)
{
    const Matrix& world = transform.WorldMatrix();
    if (const Camera* camera = Canvas::CameraOf(transform.Object()))
        return camera->Project(world);
    const float scale = PixelsPerUnit();
    return {world.right.XY() * scale, world.up.XY() * scale, world.origin.XY() * scale};
}

Rect Bounds(const Affine& place, const Rect& rect)
{
    const Vec2 center = place.Apply(rect.Center());
    // Absolute values, because a turned or mirrored side still adds to the extent.
    const Vec2 size{std::abs(place.right.x * rect.width) + std::abs(place.up.x * rect.height),
                    std::abs(place.right.y * rect.width) + std::abs(place.up.y * rect.height)};
    return Rect::Between(center - size / 2, center + size / 2);
}

Rect Bounds(const Transform& transform)
{
    return Bounds(PlaceOf(transform), transform.LocalRect());
}

std::optional<Vec2> ToLocal(const Transform& transform, Vec2 screenPoint)
{
    constexpr float flatArea = 1e-6f;
    const Affine place = PlaceOf(transform);
    const float area = place.right.x * place.up.y - place.up.x * place.right.y;
    // Written as a negation so that a NaN area also counts as flat.
    if (!(std::abs(area) > flatArea))
        return std::nullopt;
    const Vec2 way = screenPoint - place.origin;
    // The inverse of the 2 x 2 part, by its determinant `area`.
    return Vec2{way.x * place.up.y - way.y * place.up.x, way.y * place.right.x - way.x * place.right.y} / area;
}

bool Contains(const Transform& transform, Vec2 screenPoint, float margin)
{
    const auto local = ToLocal(transform, screenPoint);
    const Rect rect = transform.LocalRect();
    const Vec2 around{margin, margin};
    return local && Rect::Between(rect.Min() - around, rect.Max() + around).Contains(*local);
}

} // namespace Screen
