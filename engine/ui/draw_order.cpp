/*
 * Keeps a shared list of the DrawOrder components now shown. Shown and Hidden maintain it, and
 * BackToFront sorts it and deals the subtrees out to their canvases.
 */
#include "engine/ui/draw_order.h"

#include "engine/core/managed.h"
#include "engine/ui/canvas.h"
#include "engine/ui/interface_parts.h"

COMPONENT(DrawOrder)

namespace {

struct State {
    std::vector<DrawOrder*> shown;
    std::int64_t showings = 0;
    std::vector<SceneObject*> roots;
};
Managed<State> state;

const Canvas* CanvasAbove(const SceneObject& object)
{
    // The search starts at the parent, and the nearest canvas wins.
    for (auto above = object.Parent(); above; above = above->Parent())
        if (const Canvas* canvas = InterfaceParts::Peek(*above).canvas)
            return canvas;
    return nullptr;
}

} // namespace

std::span<SceneObject* const> DrawOrder::BackToFront()
{
    std::ranges::sort(state->shown, {}, [](const DrawOrder* own) {
        // Depth is negated for an ascending sort: z 5 becomes -5 and comes before z 2. `showing`
        // is unique, so ties never depend on the sort.
        return std::tuple(own->layer, own->order, -own->Object()->transform.WorldPosition().z, own->showing);
    });

    state->roots.clear();
    for (const Canvas* canvas : Canvas::All()) {
        state->roots.push_back(canvas->Object().Get());
        // A subtree with no canvas above it matches none and is left out.
        for (const DrawOrder* own : state->shown)
            if (CanvasAbove(*own->Object()) == canvas)
                state->roots.push_back(own->Object().Get());
    }
    return state->roots;
}

void DrawOrder::Shown()
{
    InterfaceParts::Of(*Object()).order = this;
    showing = ++state->showings;
    state->shown.push_back(this);
}

void DrawOrder::Hidden()
{
    InterfaceParts::Of(*Object()).order = nullptr;
    std::erase(state->shown, this);
}
