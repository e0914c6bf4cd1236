/*
 * Keeps a place in screen pixels for the unit and turns it into a world position each frame.
 * Update moves currentPos towards targetPos, places the object and then turns the figure. New
 * targets come from Wander's random draws, while drags go through SetPosition, which sets both
 * places at once so that the unit does not run after the finger.
 */
#include "battle/preview/dungeon_search_unit_movement.h"

#include "battle/preview/dungeon_search_unit.h"
#include "data/player/battles/subtractive_random.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/flow/clock.h"
#include "engine/platform/window.h"
#include "engine/ui/camera.h"
#include "engine/ui/input/pointer_events.h"

namespace {

constexpr double SecondsBetweenSteps = 3;
// One step in five is taken.
constexpr std::int32_t StepDraws = 5000000;
constexpr std::int32_t TakenDraws = 1000000;

// Goes `reach` along the straight line, or lands exactly on `to` when that is no farther, so it
// neither overshoots nor divides by a distance of zero. From (0, 0) to (30, 40) with a reach of 10
// the distance is 50 and the result (6, 8).
Vec2 Towards(Vec2 from, Vec2 to, float reach)
{
    const Vec2 way = to - from;
    const float distance = std::hypot(way.x, way.y);
    return distance <= reach ? to : from + way * (reach / distance);
}

} // namespace

COMPONENT(DungeonSearchUnitMovement)

void DungeonSearchUnitMovement::Created()
{
    unit = Object()->Get<DungeonSearchUnit>();
    BMUnit::GetSearchUnitDrag().Subscribe(this, [this](Link<SceneObject> handle) { FollowDrags(handle); });
    // At most one frame in three seconds gets through. As one draw in five is taken, a new target
    // comes about every 15 seconds on average.
    Object()->OnFrame().ThrottleFirst(SecondsBetweenSteps).Subscribe(this, [this] { Wander(); });
}

void DungeonSearchUnitMovement::SetMoveRange(Range across, Range up)
{
    width = across;
    height = up;
}

void DungeonSearchUnitMovement::FollowDrags(Link<SceneObject> handle)
{
    if (!handle)
        return;
    // As a child at the object's origin the handle travels with the unit, so it can be grabbed
    // wherever the unit has wandered.
    handle->SetParent(Object());
    handle->transform.SetAnchoredPosition3D({});
    const auto events = PointerEvents::Of(handle);
    for (const auto& drags : {events->DragBegins(), events->Drags(), events->DragEnds()})
        drags.Subscribe(this, [this](const PointerEvent& event) { SetPosition(event.position); });
}

void DungeonSearchUnitMovement::Wander()
{
    SubtractiveRandom& random = *BMUserInfo::State().LocalRandom;
    if (random.Next(0, StepDraws) >= TakenDraws)
        return;
    targetPos.x = float(random.Next(width.min, width.max));
    targetPos.y = float(random.Next(height.min, height.max));
    unit->Figure().DashAni([this] { unit->Figure().WaitAni(); });
}

void DungeonSearchUnitMovement::Update()
{
    // The rate is applied to the target's height here and not stored in it, so changing it moves
    // the unit without a new target. A target height of 400 with a rate of 0.5 makes it head for
    // 200.
    currentPos = Towards(currentPos, {targetPos.x, targetPos.y * rate}, Clock::DeltaTime() * speed);
    Place();
    FaceTarget();
}

void DungeonSearchUnitMovement::Place()
{
    const auto camera = Camera::Main();
    if (!camera)
        return;
    Transform& transform = Object()->transform;
    // Only the depth of this point is used: it lets ScreenToWorld find the x that lies under the
    // pixel at the unit's present distance from the camera.
    const Vec3 screenPoint = camera->WorldToScreen(transform.WorldPosition());
    const float x = camera->ScreenToWorld({currentPos.x, currentPos.y, screenPoint.z}).x;
    // The height on the screen becomes depth, and the world height stays 0. With the default
    // values, half the window's height gives 0.5 * 1.3 / 0.18, about 3.6.
    transform.SetWorldPosition({x, 0, currentPos.y * fNearY / (fNear * Window::Size().y)});
}

void DungeonSearchUnitMovement::FaceTarget()
{
    // While the figure enters or waits, or is level with its target, it keeps its facing.
    // Otherwise it is flipped when the target lies to its left.
    const EUnitAnimation animation = unit->Figure().CurrentAnimation();
    if (animation != EUnitAnimation::Entry && animation != EUnitAnimation::Wait && currentPos.x != targetPos.x)
        unit->SetMoveFlipX(currentPos.x > targetPos.x);
}
