#include "widgets/team/team_select_swap_dropable.h"

#include "base/records/heroes/br_unit_info.h"
#include "engine/core/log.h"
#include "engine/ui/tweens.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/hero_list_dragable.h"
#include "widgets/team/team_select_info_dependency.h"
#include "widgets/team/team_select_swap_dragable.h"
#include "widgets/team/team_select_unit_profile.h"

COMPONENT(TeamSelectSwapDropable)

namespace {

constexpr Vec3 WobbleAngles{0, 0, -1};
constexpr double WobbleSeconds = 0.3;

} // namespace

void TeamSelectSwapDropable::Start()
{
    profile = Object()->GetBelow<TeamSelectUnitProfile>();
    if (!swapTeam)
        swapTeam = Object()->GetAbove<TeamSelectInfoDependency>();
}

Link<TeamSelectSwapDragable> TeamSelectSwapDropable::SourceOf(const PointerEvent& event) const
{
    const auto source = event.dragged && event.dragged != Object() ? event.dragged->Get<TeamSelectSwapDragable>() : nullptr;
    return source && source->IsDragged() ? source : nullptr;
}

void TeamSelectSwapDropable::OnPointerEnter(const PointerEvent& event)
{
    if (SourceOf(event) && !wobble)
        wobble = Tweens::Rotate(moveObject, WobbleAngles, WobbleSeconds).SetLoops(Tween::Endless, LoopType::ThereAndBack);
}

void TeamSelectSwapDropable::OnPointerExit(const PointerEvent&)
{
    StopWobbling();
}

void TeamSelectSwapDropable::StopWobbling()
{
    wobble.Kill();
    if (moveObject)
        moveObject->transform.SetLocalRotation({});
}

void TeamSelectSwapDropable::OnDrop(const PointerEvent& event)
{
    StopWobbling();
    if (!profile || !event.dragged || !swapTeam->PartyInfoAsObservable(profile->position))
        return;
    if (const auto source = SourceOf(event))
        SwapWith(*source);
    else if (const auto listed = event.dragged->Get<HeroListDragable>(); listed && listed->IsDraggedBy(event))
        swapTeam->ReplaceUnit(profile->UnitUID(), event.dragged->Get<UnitProfile>()->info->UID);
    Log::Info("OnDrop to {}", Object()->name);
}

// Each card glides home from where the other's hero was seen, so the two seem to trade places.
void TeamSelectSwapDropable::SwapWith(TeamSelectSwapDragable& source)
{
    source.AcceptDrop();
    const std::int64_t draggedUID = source.profile->UnitUID();
    swapTeam->SwapTeamChange(source.profile->position, draggedUID, profile->position, profile->UnitUID());
    if (source.profile->UnitUID() == draggedUID)
        return;

    const Vec3 dropped = source.moveObject->transform.WorldPosition();
    source.moveObject->transform.SetWorldPosition(moveObject->transform.WorldPosition());
    moveObject->transform.SetWorldPosition(dropped);
    TeamSelectSwapDragable::GlideHome(moveObject);
}
