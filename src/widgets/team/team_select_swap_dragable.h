#pragma once

#include "engine/ui/input/pointer_handler.h"

class CanvasGroup;
class TeamSelectInfoDependency;
class TeamSelectUnitProfile;

// Lets the hero of a position be dragged: onto another position, or down and out of the party.
class TeamSelectSwapDragable : public PointerHandler {
public:
    Link<SceneObject> moveObject;            // follows the finger; it rests at the anchored position 0
    Link<TeamSelectInfoDependency> swapTeam; // none: the screen above
    FIELDS_OF(PointerHandler, moveObject, swapTeam)

    Link<TeamSelectUnitProfile> profile;

    bool IsDragged() const { return dragger.has_value(); }
    // Another position has taken the drop, so the end of the drag removes nobody.
    void AcceptDrop() { wasDropped = true; }
    // From wherever the object is, back to its rest.
    static void GlideHome(Link<SceneObject> object);

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Drag; }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void Start() override;
    void Hidden() override;

private:
    void LetGo();

    Link<CanvasGroup> canvasGroup;
    std::optional<std::int32_t> dragger; // the pointer
    bool wasDropped = false;
};
