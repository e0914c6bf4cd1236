/*
 * Decides whether a drag scrolls the list or pulls the card, and moves a copy of the card with the
 * finger. The copy hangs below the PartyEditor and lives from OnBeginDrag until the drag ends or
 * the card is hidden.
 */
#include "widgets/team/hero_list_dragable.h"

#include "base/records/heroes/br_unit_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/screen.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/party_editor.h"

COMPONENT(HeroListDragable)

namespace {

// Flatter drags scroll the list, unless all of it is in sight.
constexpr float LeastSlope = 0.8f;
constexpr float LiftedScale = 1.15f;

} // namespace

bool HeroListDragable::SuitsDrag(Vec2 direction) const
{
    const auto list = Object()->GetAbove<ScrollArea>();
    // A drag of 10 across and 9 up pulls, as 9 is more than 8; one of 10 and 7 scrolls, if the
    // content is wider than the list.
    return std::abs(direction.y) > std::abs(direction.x) * LeastSlope ||
           list->content->transform.Width() <= list->Object()->transform.Width();
}

void HeroListDragable::OnBeginDrag(const PointerEvent& event)
{
    // A second finger can't start another copy while one is lifted.
    if (lifted || !event.IsPrimary())
        return;
    const Vec2 size = Object()->transform.Size();
    dragger = event.pointerId;
    lifted = Object()->Copy(Object()->GetAbove<PartyEditor>()->Object());
    lifted->Get<UnitProfile>()->info = Object()->Get<UnitProfile>()->info; // its bars and marks ask for him
    // The copy lies under the finger and would otherwise catch the touches meant for what is below
    // it.
    lifted->GetOrAdd<CanvasGroup>()->SetBlocksTouches(false);
    lifted->transform.SetAnchor({0, 0});
    lifted->transform.SetPivot({0.5f, 0.5f});
    lifted->transform.SetSize(size);
    lifted->transform.SetLocalScale(LiftedScale);
    OnDrag(event);
}

void HeroListDragable::OnDrag(const PointerEvent& event)
{
    if (IsDraggedBy(event))
        lifted->transform.SetAnchoredPosition(Screen::ToCanvas(event.position));
}

void HeroListDragable::OnEndDrag(const PointerEvent& event)
{
    if (IsDraggedBy(event))
        PutDown();
}

void HeroListDragable::PutDown()
{
    if (lifted)
        lifted->Destroy();
}
