#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/scene_object.h"

struct PointerEvent {
    std::int32_t pointerId = 0; // touches from 0, mouse buttons negative
    Vec2 position{};            // screen pixels from the lower left
    Vec2 delta{};               // since the last event; of the wheel, its notches
    Vec2 downPosition{};
    Micros heldFor = 0;      // as far as is known: up to the last frame that ended with the pointer down
    Link<SceneObject> hit{}; // what lies under the pointer
    Link<SceneObject> dragged{};

    // A finger or the left mouse button.
    bool IsPrimary() const;
};

// The kinds of event. Each goes from what was hit to the nearest object upwards that takes it, and there to every component
// that does. Only hovering is told to all objects on the way.
enum class Gesture : std::uint8_t {
    Touch, // down and up
    Press, // down and up on the same object, with no drag between
    Hover, // enter and exit
    Drag,
    Drop,
    Wheel,
};

// A component that hears the pointer. The events are public so that one handler can pass them on to another.
class PointerHandler : public Component {
public:
    FIELDS_OF(Component)

    virtual bool Takes(Gesture gesture) const = 0;
    // False leaves a drag that sets out this way to an object further up, if one takes it.
    virtual bool SuitsDrag(Vec2 /*direction*/) const { return true; }

    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    // The touch has become a drag, and so will be no press. Its up still follows.
    virtual void OnPressLost(const PointerEvent&) {}
    virtual void OnPointerPress(const PointerEvent&) {}
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    // A pointer has gone down on it or anywhere below it; told to all that take drags.
    virtual void OnDragPossible(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    virtual void OnDrop(const PointerEvent&) {}
    virtual void OnWheel(const PointerEvent&) {}
};
