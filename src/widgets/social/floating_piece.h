#pragma once

#include "engine/core/geometry.h"
#include "engine/flow/sequence.h"
#include "engine/scene/component.h"

class Button;
struct SaveAuthList;

// What the player drags about within the safe area, and finds in the same place next time. Its object is anchored to the
// canvas's lower left corner, and has its pivot in the middle.
class FloatingPiece : public Component {
public:
    // Where it stands until it is first dragged, so that it keeps to its corner on every shape of screen: a point of the
    // canvas from (0, 0) to (1, 1), and the way from there.
    Vec2 homeAnchor, home;
    FIELDS_OF(Component, homeAnchor, home)

    void Move(float deltaX, float deltaY);

protected:
    using Setting = float SaveAuthList::*;

    FloatingPiece(Setting x, Setting y) : savedX(x), savedY(y) {}

    void Created() override;
    // The handle is what the player takes hold of. If it is a button, it takes no presses until shortly after a drag.
    void DragBy(Link<SceneObject> handle);
    virtual bool MayBeDragged() const { return true; }
    virtual Vec2 HomePlace() const;
    // At its creation, and whenever the screen has changed its shape.
    virtual void TakePlace();

    // Both keep a piece of that size on the screen.
    Vec2 SavedPlace(Vec2 size) const;
    static Vec2 Clamped(Vec2 place, Vec2 size);

private:
    void SavePlace() const;
    Sequence ReleaseTouch(Link<Button> button);

    Setting savedX, savedY;
};
