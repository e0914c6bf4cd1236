#include "engine/ui/input/simulated_input.h"

#include "engine/platform/window.h"
#include "engine/scene/scene.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/input/input.h"
#include "engine/ui/input/pointer.h"
#include "engine/ui/screen.h"

namespace {

using Kind = WindowEvent::Kind;

constexpr float DragStep = 24; // pixels; the first one begins the drag

// The centre if that is free, else a point near a corner.
std::optional<Vec2> ReachablePoint(Link<SceneObject> object)
{
    constexpr Vec2 shares[] = {{0.5f, 0.5f}, {0.05f, 0.05f}, {0.95f, 0.05f}, {0.05f, 0.95f}, {0.95f, 0.95f}};
    if (!object || !object->IsShown())
        return std::nullopt;
    const Rect bounds = Screen::Bounds(object->transform).Intersection(Rect::Between({}, Window::Size()));
    if (bounds.IsEmpty())
        return std::nullopt;
    for (Vec2 share : shares) {
        const Vec2 point = bounds.Min() + bounds.Size() * share;
        if (const auto hit = HitTest(point); hit && hit->LiesIn(object.Get()))
            return point;
    }
    return std::nullopt;
}

std::optional<Vec2> FirstReachablePoint(SceneObject& parent, const std::string& parentPath, const std::string& ending)
{
    for (SceneObject* child : parent.ChildList()) {
        if (!child->IsOn())
            continue;
        const std::string path = parentPath + '/' + child->name;
        if (const auto own = path.ends_with(ending) ? ReachablePoint(child) : std::nullopt)
            return own;
        if (const auto below = FirstReachablePoint(*child, path, ending))
            return below;
    }
    return std::nullopt;
}

} // namespace

namespace SimulatedInput {

void Down(Vec2 point, std::int32_t pointer)
{
    Input::Handle({.kind = Kind::PointerDown, .pointer = pointer, .position = point});
}

void Move(Vec2 point, std::int32_t pointer)
{
    Input::Handle({.kind = Kind::PointerMove, .pointer = pointer, .position = point});
}

void Up(Vec2 point, std::int32_t pointer)
{
    Input::Handle({.kind = Kind::PointerUp, .pointer = pointer, .position = point});
}

void Tap(Vec2 point)
{
    Down(point);
    Up(point);
}

void Aim()
{
    Pointer::EndRow();
}

bool Tap(Link<SceneObject> object)
{
    const auto point = ReachablePoint(object);
    Aim();
    if (point)
        Tap(*point);
    return point.has_value();
}

bool TapNamed(std::string_view path)
{
    const auto point = PointOfNamed(path);
    Aim();
    if (point)
        Tap(*point);
    return point.has_value();
}

void Drag(Vec2 from, Vec2 to)
{
    Down(from);
    const float length = (to - from).Length();
    for (float way = DragStep; way < length; way += DragStep)
        Move(from + (to - from) / length * way);
    Up(to);
}

void Wheel(Vec2 point, Vec2 notches)
{
    Input::Handle({.kind = Kind::Wheel, .position = point, .wheel = notches});
}

void PressKey(Key key)
{
    Input::Handle({.kind = Kind::KeyDown, .key = key});
    Input::Handle({.kind = Kind::KeyUp, .key = key});
}

void Type(std::string_view text)
{
    Input::Handle({.kind = Kind::Text, .text = std::string(text)});
}

void Compose(std::string_view text)
{
    Input::Handle({.kind = Kind::Composition, .text = std::string(text)});
}

std::optional<Vec2> PointOfNamed(std::string_view path)
{
    return FirstReachablePoint(Scene::Root(), "", '/' + std::string(path));
}

Vec2 CenterOf(Link<SceneObject> object)
{
    return Screen::Bounds(object->transform).Center();
}

} // namespace SimulatedInput
