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
    const auto corners = area.WorldCorners();
    const Vec2 one = content.ToLocal(corners[0]).XY();
    const Vec2 other = content.ToLocal(corners[2]).XY();
    return Rect::Between({std::min(one.x, other.x) - RowSight::overhang, std::min(one.y, other.y) - RowSight::overhang},
                         {std::max(one.x, other.x) + RowSight::overhang, std::max(one.y, other.y) + RowSight::overhang});
}

bool IsOutside(const Transform& row, const Rect& sight)
{
    const Rect rect = row.LocalRect();
    const Vec2 place = row.LocalPosition().XY();
    return !rect.IsEmpty() && !sight.Overlaps(Rect::Between(place + rect.Min(), place + rect.Max()));
}

}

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
    std::erase(state->shown, this);
}

void RowSight::Review()
{
    const auto area = Object()->Get<ScrollArea>();
    if (!area || !area->content || !InterfaceParts::Peek(*area->content).layout)
        return;
    if (Object()->IsResting()) {
        reviewedArrangement = -1; // a list in a row wakes as a whole
        return;
    }
    const Rect sight = SightOf(Object()->transform, area->content->transform);
    const std::int64_t arrangement = InterfaceParts::Peek(*area->content).arrangements;
    if (sight == reviewedSight && arrangement == reviewedArrangement)
        return;
    reviewedSight = sight;
    reviewedArrangement = arrangement;

    for (SceneObject* row : area->content->ChildList()) {
        const bool rests = LayoutGroup::Counts(*row) && IsOutside(row->transform, sight);
        if (rests != row->IsResting())
            row->SetResting(rests);
    }
}
