#pragma once

#include "engine/ui/input/pointer_handler.h"

// Lets a card of a team screen's sideways list be pulled to a position. A copy of it follows the finger.
class HeroListDragable : public PointerHandler {
public:
    FIELDS_OF(PointerHandler)

    // Whether it is that pointer which pulls the card.
    bool IsDraggedBy(const PointerEvent& event) const { return lifted && dragger == event.pointerId; }

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Drag; }
    bool SuitsDrag(Vec2 direction) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void Hidden() override { PutDown(); }

private:
    void PutDown();

    Link<SceneObject> lifted;
    std::int32_t dragger = 0; // while there is a lifted one
};
