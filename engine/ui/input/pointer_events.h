#pragma once

#include "engine/flow/stream.h"
#include "engine/ui/input/pointer_handler.h"

// The pointer's events on any object, as streams: PointerEvents::Of(Object())->Drags().Subscribe(this, ...).
// It takes only the gestures that somebody listens to.
class PointerEvents : public PointerHandler {
public:
    FIELDS_OF(PointerHandler)

    // Added to the object if it has none.
    static Link<PointerEvents> Of(Link<SceneObject> object);

    Stream<PointerEvent> Downs() const { return downs; }
    Stream<PointerEvent> Ups() const { return ups; }
    Stream<PointerEvent> Presses() const { return presses; }
    Stream<PointerEvent> Enters() const { return enters; }
    Stream<PointerEvent> Exits() const { return exits; }
    Stream<PointerEvent> DragBegins() const { return dragBegins; }
    Stream<PointerEvent> Drags() const { return drags; }
    Stream<PointerEvent> DragEnds() const { return dragEnds; }
    Stream<PointerEvent> Drops() const { return drops; }

    bool Takes(Gesture gesture) const override;
    void OnPointerDown(const PointerEvent& event) override { downs.Publish(event); }
    void OnPointerUp(const PointerEvent& event) override { ups.Publish(event); }
    void OnPointerPress(const PointerEvent& event) override { presses.Publish(event); }
    void OnPointerEnter(const PointerEvent& event) override { enters.Publish(event); }
    void OnPointerExit(const PointerEvent& event) override { exits.Publish(event); }
    void OnBeginDrag(const PointerEvent& event) override { dragBegins.Publish(event); }
    void OnDrag(const PointerEvent& event) override { drags.Publish(event); }
    void OnEndDrag(const PointerEvent& event) override { dragEnds.Publish(event); }
    void OnDrop(const PointerEvent& event) override { drops.Publish(event); }

private:
    Subject<PointerEvent> downs, ups, presses, enters, exits, dragBegins, drags, dragEnds, drops;
};
