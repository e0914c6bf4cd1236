#include "engine/ui/canvas.h"

#include "engine/core/managed.h"
#include "engine/core/sort.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/screen.h"

COMPONENT(Canvas)

namespace {

Managed<std::vector<Canvas*>> shownCanvases;

void SortCanvases()
{
    SortBy(*shownCanvases, [](const Canvas* canvas) { return canvas->SortOrder(); });
}

bool LiesInCanvas(const SceneObject& object)
{
    return object.Parent() && object.Parent()->GetAbove<Canvas>();
}

} // namespace

void Canvas::SetSortOrder(std::int32_t order)
{
    sortOrder = order;
    SortCanvases();
}

std::span<Canvas* const> Canvas::All()
{
    return *shownCanvases;
}

const Camera* Canvas::CameraOf(const SceneObject& object)
{
    for (const Canvas* canvas : All()) {
        if (!canvas->camera)
            continue;
        for (const SceneObject* above = &object; above; above = above->Parent().Get())
            if (InterfaceParts::Peek(*above).canvas == canvas)
                return canvas->camera.Get();
    }
    return nullptr;
}

void Canvas::FitAll()
{
    for (Canvas* canvas : All())
        canvas->Fit();
}

void Canvas::Attached()
{
    Fit();
}

void Canvas::Shown()
{
    InterfaceParts::Of(*Object()).canvas = this;
    shownCanvases->push_back(this);
    SortCanvases();
    Fit();
}

void Canvas::Hidden()
{
    InterfaceParts::Of(*Object()).canvas = nullptr;
    std::erase(*shownCanvases, this);
}

void Canvas::Fit()
{
    if (camera || LiesInCanvas(*Object()))
        return;
    Transform& transform = Object()->transform;
    const Vec2 size = Screen::CanvasSize();
    const Vec2 pivot = size * transform.Pivot();
    transform.SetSize(size);
    transform.SetWorldPosition({pivot.x, pivot.y, 0});
}
