#pragma once

#include "engine/flow/tween.h"
#include "engine/ui/input/pointer_handler.h"

class TeamSelectInfoDependency;
class TeamSelectSwapDragable;
class TeamSelectUnitProfile;

// Lets a position take the hero of another position, or one of the list.
class TeamSelectSwapDropable : public PointerHandler {
public:
    Link<SceneObject> moveObject;
    Link<TeamSelectInfoDependency> swapTeam; // none: the screen above
    FIELDS_OF(PointerHandler, moveObject, swapTeam)

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Hover || gesture == Gesture::Drop; }
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnDrop(const PointerEvent& event) override;

protected:
    void Start() override;
    void Hidden() override { StopWobbling(); }

private:
    // The other position whose hero is being dragged, or none.
    Link<TeamSelectSwapDragable> SourceOf(const PointerEvent& event) const;
    void SwapWith(TeamSelectSwapDragable& source);
    void StopWobbling();

    Link<TeamSelectUnitProfile> profile;
    Tween wobble;
};
