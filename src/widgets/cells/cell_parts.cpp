/*
 * Makes optional parts of cells from shared templates and shows them. A part that exists is
 * reused; otherwise Make loads its template, and the callback stores the new object in the cell's
 * own field, so that later calls find it. Loads run under a slot that the caller owns, which lets
 * the caller end one that is no longer wanted.
 */
#include "widgets/cells/cell_parts.h"

#include "content/assets/asset.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/screen.h"
#include "widgets/heroes/unit_profile.h"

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
    // The callback holds `part` by reference and writes to it later, so it must live as long as
    // the cell; a local variable would be gone by then.
    load = Make(name, cell.Object()).Subscribe(&cell, [&part](Link<SceneObject> made) {
        part = made;
        part->Show(true);
    });
}

void CellParts::ShowWearer(Component& cell, Link<UnitProfile>& thumbnail, Link<SceneObject> place, Ref<BRUnitInfo> wearer,
                           Slot& load)
{
    // Ended before anything else, so that a face still loading for the previous wearer can't
    // appear over the new one or on a cell without a wearer.
    load.End();
    ShowPart(thumbnail, wearer && place);
    if (!wearer || !place)
        return;
    if (thumbnail)
        return thumbnail->Init(wearer);

    load = Make("unit_profile_Equip", cell.Object()).Subscribe(&cell, [&thumbnail, place, wearer](Link<SceneObject> made) {
        // The face is a child of the cell, not of `place`, so it copies the scale, anchors, pivot
        // and position to land on the same spot.
        made->transform.SetLocalScale(place->transform.LocalScale());
        made->transform.SetAnchors(place->transform.AnchorMin(), place->transform.AnchorMax());
        made->transform.SetPivot(place->transform.Pivot());
        made->transform.SetAnchoredPosition(place->transform.AnchoredPosition());
        if (const auto button = made->Get<Button>())
            button->SetUsable(false);
        thumbnail = made->Get<UnitProfile>();
        thumbnail->Init(wearer);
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
