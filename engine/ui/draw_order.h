#pragma once

#include "engine/scene/component.h"

#include <span>

// Takes its subtree out of the tree order of its canvas, for what moves about in a world. Subtrees are drawn by layer, within
// a layer by order, then the farthest first, then as they were shown. The rest of the canvas lies below them all.
class DrawOrder : public Component {
public:
    std::int32_t layer = 0;
    std::int32_t order = 0;
    FIELDS_OF(Component, layer, order)

    // The roots of all that is drawn: each canvas, followed by the subtrees that were taken out of it.
    // Valid until the next call.
    static std::span<SceneObject* const> BackToFront();

protected:
    void Shown() override;
    void Hidden() override;

private:
    std::int64_t showing = 0;
};
