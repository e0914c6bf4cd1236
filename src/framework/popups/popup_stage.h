#pragma once

#include "engine/scene/link.h"

class PopupBoxBase;

// What the popups of one scene stand on: their canvas, and the two overlays that blur and dim what lies below them.
class PopupStage {
public:
    static constexpr std::string_view CanvasTag = "PopupCanvas";

    // Makes what is missing and answers the canvas: the scene's own if it has one with the tag, else that of the popup camera.
    Link<SceneObject> Prepare();

    // Lays the popups over each other, the last on top, with the dimming right below the topmost one that asks for it.
    void Stack(const std::vector<Link<PopupBoxBase>>& popups) const;

    // Leaves a picture of a popup that is about to be destroyed, which shrinks and fades by itself.
    void FadeAway(const SceneObject& popup) const;

    // Lets go of the overlays, and answers them. The next popup gets new ones.
    std::vector<Link<SceneObject>> ReleaseOverlays();

private:
    void AddOverlays(Link<SceneObject> canvas);
    void ShowOverlays(std::ptrdiff_t dimmingPopups) const;
    bool IsDimmed(const SceneObject& popup) const;

    Link<SceneObject> popupCamera;
    Link<SceneObject> PopupBackgroundOverlayBlur;
    Link<SceneObject> PopupBackgroundOverlay;
};
