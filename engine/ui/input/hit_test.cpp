#include "engine/ui/input/hit_test.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/screen.h"

#include <ranges>

namespace {

bool LetsTouchesThrough(const SceneObject& object)
{
    const CanvasGroup* group = InterfaceParts::Peek(object).group;
    return group && !group->BlocksTouches();
}

bool IsBelowOpenGroup(const SceneObject& object)
{
    for (auto above = object.Parent(); above; above = above->Parent())
        if (LetsTouchesThrough(*above))
            return true;
    return false;
}

SceneObject* HitIn(SceneObject& object, Vec2 point)
{
    if (LetsTouchesThrough(object))
        return nullptr;
    const InterfaceParts& parts = InterfaceParts::Peek(object);
    const bool cutsChildren = parts.clips > 0 || parts.mask;
    if (!cutsChildren || Screen::Contains(object.transform, point)) {
        for (SceneObject* child : object.ChildList() | std::views::reverse) {
            if (!child->IsOn() || child->IsResting() || InterfaceParts::Peek(*child).HasOwnTurn())
                continue;
            if (SceneObject* hit = HitIn(*child, point))
                return hit;
        }
    }
    const bool catches = parts.touchAreas > 0 || (parts.graphic && parts.graphic->CatchesTouches());
    return catches && Screen::Contains(object.transform, point, parts.touchMargin) ? &object : nullptr;
}

} // namespace

Link<SceneObject> HitTest(Vec2 screenPoint)
{
    for (SceneObject* root : DrawOrder::BackToFront() | std::views::reverse) {
        if (IsBelowOpenGroup(*root))
            continue;
        if (SceneObject* hit = HitIn(*root, screenPoint))
            return hit;
    }
    return nullptr;
}
