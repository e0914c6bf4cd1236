#include "widgets/cells/cell_parts.h"

#include "content/assets/asset.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"

Stream<Link<SceneObject>> CellParts::Make(std::string_view name, Link<SceneObject> parent)
{
    return BMAsset::LoadAsObservable("common", name).NotNone().Select([parent](const Ref<Template>& part) {
        return part->Instantiate(parent);
    });
}

void CellParts::ShowOrMake(Component& cell, Link<SceneObject>& part, std::string_view name, Slot& load)
{
    if (part)
        return part->Show(true);
    load = Make(name, cell.Object()).Subscribe(&cell, [&part](Link<SceneObject> made) {
        part = made;
        part->Show(true);
    });
}

std::optional<Vec3> CellParts::ScreenPointOf(const SceneObject& object)
{
    if (!object.GetAbove<Canvas>())
        return std::nullopt;
    const Vec3 place = object.transform.WorldPosition();
    const Vec2 point = Screen::FromCanvas({place.x, place.y});
    return Vec3{point.x, point.y, 0};
}
