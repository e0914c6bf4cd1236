#pragma once

#include "engine/draw/painter.h"
#include "engine/ui/graphics/graphic.h"

// How an object looked at one moment, with all below it. It can be moved, scaled and faded after the object has gone, and
// catches no touches.
class StillPicture : public Graphic {
public:
    // On a new child of `parent`, with its pivot where the original's is.
    static Link<StillPicture> Of(const SceneObject& original, Link<SceneObject> parent);

    void Draw(const DrawContext& context) override;

private:
    Ref<const Painter::Recording> recording;
    Affine fromScreen; // from the pixels of that moment to the object's own space
};
