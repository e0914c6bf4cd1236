#include "engine/ui/input/pointer_events.h"

#include "engine/scene/scene_object.h"

COMPONENT(PointerEvents)

Link<PointerEvents> PointerEvents::Of(Link<SceneObject> object)
{
    return object->GetOrAdd<PointerEvents>();
}

bool PointerEvents::Takes(Gesture gesture) const
{
    switch (gesture) {
    case Gesture::Touch: return downs.HasSubscribers() || ups.HasSubscribers();
    case Gesture::Press: return presses.HasSubscribers();
    case Gesture::Hover: return enters.HasSubscribers() || exits.HasSubscribers();
    case Gesture::Drag: return dragBegins.HasSubscribers() || drags.HasSubscribers() || dragEnds.HasSubscribers();
    case Gesture::Drop: return drops.HasSubscribers();
    case Gesture::Wheel: break;
    }
    return false;
}
