#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/scene_object.h"

class Graphic;
class Image;

namespace Inspector {

// An object that is drawn. Lengths are units of the screen, from its lower left.
struct Seen {
    SceneObject* object = nullptr;
    const SceneObject* root = nullptr; // of its canvas
    Graphic* graphic = nullptr;        // null when it has none to be seen
    Rect bounds{};
    Rect window{};                 // what the screen and the clips above it leave
    std::array<bool, 2> scrolls{}; // by axis: the player can move it through that window
    float alpha = 1;               // of the groups above it
    bool takesTouches = true;      // as far as those groups go
    bool isInWorld = false;        // seen through a camera, so that its place and size are not the template's

    // From the object's own space.
    Rect ToScreen(const Rect& local) const;
    // How far `area` reaches beyond the window, on the axes that don't scroll.
    float Overhang(const Rect& area) const;
    // Catches touches without being a control, as a panel does. What lies below it is meant to be hidden.
    bool IsPanel() const;
    // Catches the touches of the whole screen, as the overlay of a popup does.
    bool IsBackdrop() const;
    // Leaves nothing to be seen of what lies below it.
    bool IsCover() const;

private:
    bool FillsScreen() const;
};

// The colour that an image has all over its middle; none for a picture, and for what shines through.
std::optional<Color> FlatColorOf(const Image& image);

// All that can be seen, back to front.
std::vector<Seen> Sight();

// Whether what lies between two objects of one sight, or their canvases, make the upper one a layer of its own at a point.
bool LieApart(const Seen& lower, const Seen& upper, Vec2 point);

} // namespace Inspector
