/*
 * Turns drags on its own object into a new size for `targetTransform`. Created keeps the size it
 * finds as `origin` and subscribes Grow to the drags, which adds each movement in canvas units.
 * Reset starts a tween back to `origin`.
 */
#include "framework/motion/rect_transform_dragable.h"

#include "engine/ui/screen.h"
#include "engine/ui/tweens.h"

COMPONENT(RectTransformDragable)

namespace {

constexpr double ResetSeconds = 0.5;

} // namespace

void RectTransformDragable::Reset()
{
    resetting = Tweens::Resize(targetTransform, origin, ResetSeconds);
}

Vec2 RectTransformDragable::GetOriginOffset() const
{
    return origin - targetTransform->transform.Size();
}

Stream<PointerEvent> RectTransformDragable::OnDragAsObservable() const
{
    return PointerEvents::Of(Object())->Drags();
}

Stream<PointerEvent> RectTransformDragable::OnEndDragAsObservable() const
{
    return PointerEvents::Of(Object())->DragEnds();
}

void RectTransformDragable::Created()
{
    origin = targetTransform->transform.Size();
    OnDragAsObservable().Subscribe(this, [this](const PointerEvent& event) { Grow(Screen::ToCanvas(event.delta)); });
}

void RectTransformDragable::Grow(Vec2 growth)
{
    // A glide that Reset has started would go on writing the size against the finger.
    resetting.Kill();
    Vec2 size = targetTransform->transform.Size() + growth;
    // The upper limit is applied last, so it wins should the two ever cross.
    for (int axis : {0, 1})
        size[axis] = std::min(std::max(size[axis], minPos[axis]), maxPos[axis]);
    targetTransform->transform.SetSize(size);
}
