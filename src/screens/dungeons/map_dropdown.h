#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class Button;
class SceneObject;
class Toggle;

// One of the map's choices between two things, numbered 0 and 1. The toggle of the chosen one is shown, and drops a list with
// the button of the other. It is on while the list is shut.
struct MapDropdown {
    std::array<Link<Toggle>, 2> toggles;
    std::array<Link<Button>, 2> buttons;
    Link<SceneObject> list;

    // Also shuts the list. Any other number hides both toggles.
    void ShowChosen(std::int32_t chosen) const;
    // True if the list was open.
    bool Shut() const;
    void Flip() const;
    Stream<> OnTogglePress() const;
};
