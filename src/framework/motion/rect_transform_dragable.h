#pragma once

#include "engine/flow/tween.h"
#include "engine/ui/input/pointer_events.h"

// A handle: dragging it changes the size of a rectangle, within limits.
class RectTransformDragable : public Component {
public:
    Link<SceneObject> targetTransform;
    Vec2 minPos; // the least and the greatest size
    Vec2 maxPos;
    FIELDS_OF(Component, targetTransform, minPos, maxPos)

    // Glides back to the first size.
    void Reset();
    METHODS(Reset)

    // The first size less the present one.
    Vec2 GetOriginOffset() const;

    Stream<PointerEvent> OnDragAsObservable() const;
    Stream<PointerEvent> OnEndDragAsObservable() const;

protected:
    void Created() override;

private:
    void Grow(Vec2 growth);

    Vec2 origin;
    Tween resetting;
};
