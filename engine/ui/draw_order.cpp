#include "engine/ui/draw_order.h"

#include "engine/core/managed.h"
#include "engine/core/sort.h"
#include "engine/ui/canvas.h"
#include "engine/ui/interface_parts.h"

COMPONENT(DrawOrder)

namespace {

Managed<std::vector<DrawOrder*>> shownOrders;

const Canvas* CanvasAbove(const SceneObject& object)
{
    for (auto above = object.Parent(); above; above = above->Parent())
        if (const Canvas* canvas = InterfaceParts::Peek(*above).canvas)
            return canvas;
    return nullptr;
}

} // namespace

std::vector<SceneObject*> DrawOrder::BackToFront()
{
    std::vector<DrawOrder*> sorted = *shownOrders;
    SortBy(sorted,
           [](const DrawOrder* own) { return std::tuple(own->layer, own->order, -own->Object()->transform.WorldPosition().z); });

    std::vector<SceneObject*> roots;
    for (const Canvas* canvas : Canvas::All()) {
        roots.push_back(canvas->Object().Get());
        for (const DrawOrder* own : sorted)
            if (CanvasAbove(*own->Object()) == canvas)
                roots.push_back(own->Object().Get());
    }
    return roots;
}

void DrawOrder::Shown()
{
    InterfaceParts::Of(*Object()).order = this;
    shownOrders->push_back(this);
}

void DrawOrder::Hidden()
{
    InterfaceParts::Of(*Object()).order = nullptr;
    std::erase(*shownOrders, this);
}
