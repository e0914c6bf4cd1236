/*
 * Puts the rows of a scroll area to rest while they lie outside its view, and wakes them when they
 * come near it. ReviewAll goes through the sights that are shown; each compares the view, taken
 * into the content's space, with row rectangles that are measured again only after the layout has
 * arranged the content anew. Scrolling alone thus costs one overlap test for each row.
 */
#include "engine/ui/controls/row_sight.h"

#include "engine/core/managed.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout_group.h"

COMPONENT(RowSight)

namespace {

struct State {
    std::vector<RowSight*> shown;
};

Managed<State> state;

// What the area lets be seen, with the overhang, in the space of its content.
Rect SightOf(const Transform& area, const Transform& content)
{
    // Two opposite corners suffice; min and max below put them in order if the content is
    // mirrored.
    const auto corners = area.WorldCorners();
    const Vec2 one = content.ToLocal(corners[0]).XY();
    const Vec2 other = content.ToLocal(corners[2]).XY();
    return Rect::Between({std::min(one.x, other.x) - RowSight::Overhang, std::min(one.y, other.y) - RowSight::Overhang},
                         {std::max(one.x, other.x) + RowSight::Overhang, std::max(one.y, other.y) + RowSight::Overhang});
}

Rect PlaceOf(const Transform& row)
{
    const Rect rect = row.LocalRect();
    const Vec2 pivot = row.LocalPosition().XY();
    return Rect::Between(pivot + rect.Min(), pivot + rect.Max());
}

} // namespace

void RowSight::ReviewAll()
{
    for (RowSight* sight : state->shown)
        sight->Review();
}

void RowSight::Shown()
{
    state->shown.push_back(this);
}

void RowSight::Hidden()
{
    // The list holds bare pointers, so a hidden sight must leave it.
    std::erase(state->shown, this);
}

void RowSight::Review()
{
    const auto area = Object()->Get<ScrollArea>();
    if (!area || !area->content || !InterfaceParts::Peek(*area->content).layout)
        return;
    if (Object()->IsResting()) {
        measuredArrangement = -1; // a list in a row wakes as a whole
        return;
    }
    const Rect sight = SightOf(Object()->transform, area->content->transform);
    const std::int64_t arrangement = InterfaceParts::Peek(*area->content).arrangements;
    if (std::exchange(measuredArrangement, arrangement) != arrangement)
        MeasureRows(*area->content);
    for (Row& row : rows) {
        // A view from -300 to 0 reaches from -364 to 64 with the overhang: a row from -500 to -400
        // rests, one from -400 to -350 stays awake.
        const bool rests = !row.place.IsEmpty() && !sight.Overlaps(row.place);
        if (std::exchange(row.rests, rests) != rests && row.object)
            row.object->SetResting(rests);
    }
}

void RowSight::MeasureRows(const SceneObject& content)
{
    rows.clear();
    // The row's real state is taken along, so that Review calls SetResting only where something
    // changes.
    for (SceneObject* row : content.ChildList())
        rows.push_back({row, LayoutGroup::Counts(*row) ? PlaceOf(row->transform) : Rect{}, row->IsResting()});
}
