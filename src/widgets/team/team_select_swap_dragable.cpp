#include "widgets/team/team_select_swap_dragable.h"

#include "base/records/heroes/br_unit_info.h"
#include "engine/core/log.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/screen.h"
#include "engine/ui/tweens.h"
#include "widgets/team/team_select_info_dependency.h"
#include "widgets/team/team_select_unit_profile.h"

COMPONENT(TeamSelectSwapDragable)

namespace {

// The card fades as it is pulled down, and leaves the party when it is let go almost unseen.
constexpr float FadeDistance = 150;
constexpr float RemovalDistance = 135;
constexpr float LeastAlpha = 0.09f;
constexpr double GlideSeconds = 0.3;

} // namespace

void TeamSelectSwapDragable::Start()
{
    canvasGroup = moveObject->GetOrAdd<CanvasGroup>();
    profile = Object()->GetBelow<TeamSelectUnitProfile>();
    if (!swapTeam)
        swapTeam = Object()->GetAbove<TeamSelectInfoDependency>();
}

void TeamSelectSwapDragable::GlideHome(Link<SceneObject> object)
{
    Tweens::MoveAnchored(object, {}, GlideSeconds).SetEase(Ease::OutSine);
}

void TeamSelectSwapDragable::OnBeginDrag(const PointerEvent& event)
{
    if (dragger || !event.IsPrimary() || !profile || profile->UnitUID() == NoHeroUID)
        return;
    Log::Info("OnBeginDrag");
    dragger = event.pointerId;
    wasDropped = false;
    // Above the other cards. Their order stays, since a row places them by it.
    moveObject->GetOrAdd<DrawOrder>()->SetEnabled(true);
    canvasGroup->SetBlocksTouches(false);
    Tween::KillAllOn(moveObject.Get());
}

void TeamSelectSwapDragable::OnDrag(const PointerEvent& event)
{
    if (dragger != event.pointerId)
        return;
    const Vec2 offset = Screen::ToCanvas(event.position - event.downPosition);
    moveObject->transform.SetAnchoredPosition(offset);
    canvasGroup->SetAlpha(std::clamp((offset.y + FadeDistance) / FadeDistance, LeastAlpha, 1.0f));
}

void TeamSelectSwapDragable::OnEndDrag(const PointerEvent& event)
{
    if (dragger != event.pointerId)
        return;
    Log::Info("OnEndDrag");
    if (!wasDropped && moveObject->transform.AnchoredPosition().y < -RemovalDistance)
        swapTeam->OnChangeUnit(profile->UnitUID());
    LetGo();
}

void TeamSelectSwapDragable::Hidden()
{
    if (dragger)
        LetGo();
}

void TeamSelectSwapDragable::LetGo()
{
    dragger.reset();
    canvasGroup->SetBlocksTouches(true);
    canvasGroup->SetAlpha(1);
    moveObject->Get<DrawOrder>()->SetEnabled(false);
    if (profile->unitInfo)
        return GlideHome(moveObject);
    profile->SkipFarewell();
    moveObject->transform.SetAnchoredPosition({});
}
