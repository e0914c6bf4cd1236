/*
 * Turns a part of a camera script into a tween of the camera. CameraMove looks the part's aim up
 * in the table Focuses, whose row names a function for the point and the figures that it measures
 * from. A plain move asks AimOf for that point once and travels there; a trace goes through
 * Follow, which asks again at each update, so that moving figures stay in view. The aims differ in
 * their base point and in the side that gives the x offset its sign.
 */
#include "battle/view/camera_moves.h"

#include "battle/view/field_space.h"
#include "data/rules/battles/battlefield.h"
#include "engine/ui/camera.h"
#include "engine/ui/tweens.h"

namespace {

using Part = UnitMotionCameraMovePartData;
using Figure = const UnitFigure&;

// How far above its feet the camera looks at a unit.
constexpr Vec3 EyeLevel{0, 1.2f, 0};

// A point with the part's offset, whose x counts forwards or backwards for a unit on that side.
Vec3 Offset(Vec3 point, const Part& part, float direction)
{
    // The depth is the base camera's, whatever the point or the offset holds. For a unit in the
    // centre the direction is 0, so the x offset drops out.
    return {point.x + part.cameraOffset.x * direction, point.y + part.cameraOffset.y, BMContents::GetBaseCameraPositionZ()};
}

Vec3 Before(Figure unit, Vec3 point, const Part& part)
{
    return Offset(point, part, FieldSpace::Facing(unit.Who().side));
}

Vec3 Behind(Figure unit, Vec3 point, const Part& part)
{
    return Offset(point, part, -FieldSpace::Facing(unit.Who().side));
}

Vec3 TeamCamera(Figure unit)
{
    return BMContents::GetTeamCameraPosition(unit.Who().team);
}

// The aims. Those that look at one unit take the pivot.

Vec3 WholeField(const Part& part, Figure pivot, Figure)
{
    const Vec3 offset{part.cameraOffset.x, part.cameraOffset.y, 0};
    // The x offset stays as the table has it unless reverseX asks for the mirror, which then acts
    // for a pivot on the right.
    return BMContents::GetBaseUnitCameraPosition() + (part.reverseX ? FieldSpace::Mirrored(offset, pivot.Who().side) : offset);
}

Vec3 TargetCameraMotionPos(const Part& part, Figure pivot, Figure)
{
    return Before(pivot, pivot.Position() + EyeLevel, part);
}

Vec3 TargetCameraMotionBasePos(const Part& part, Figure pivot, Figure)
{
    // x follows the figure but y stays at its base, so a unit in mid-jump does not lift the
    // camera.
    return Before(pivot, Vec3{pivot.Position().x, pivot.BasePosition().y, 0} + EyeLevel, part);
}

Vec3 TargetFormationCameraMotionPos(const Part& part, Figure pivot, Figure)
{
    return Behind(pivot, TeamCamera(pivot), part);
}

Vec3 TargetByTargetPos(const Part& part, Figure pivot, Figure target)
{
    // The eye level is added after the halving and so counts in full. A pivot on the left at x -2,
    // a target at x 4 and an x offset of 0.5 give 1 - 0.5 = 0.5.
    return Behind(pivot, (pivot.Position() + target.Position()) / 2 + EyeLevel, part);
}

Vec3 TargetByTargetBasePos(const Part& part, Figure pivot, Figure target)
{
    return Before(target, (pivot.Position() + target.BasePosition()) / 2 + EyeLevel, part);
}

Vec3 TargetByFormationPos(const Part& part, Figure pivot, Figure target)
{
    // Here the eye level is added before the halving, so 0.6 of its 1.2 remains.
    return Behind(target, (pivot.Position() + EyeLevel + TeamCamera(target)) / 2, part);
}

Vec3 TargetByCenterPos(const Part& part, Figure pivot, Figure)
{
    return Behind(pivot, (pivot.Position() + EyeLevel + BMContents::GetCenterPosition()) / 2, part);
}

enum Role { Attacker, Defender };
// A move finds its aim once; a trace finds it anew in every frame, and keeps the camera's depth or sets it to 0.
enum Kind { Move, Trace, TraceAtDepthZero };

struct Focus {
    UnitTargetType type;
    Kind kind;
    Vec3 (*aim)(const Part& part, Figure pivot, Figure target);
    Role pivot, target;
};
// `None` has no row, and CameraMove relies on that to return an empty tween for it without a
// warning.
constexpr Focus Focuses[] = {
    {UnitTargetType::All, Move, WholeField, Attacker, Attacker},
    {UnitTargetType::Attaker, Move, TargetCameraMotionPos, Attacker, Attacker},
    {UnitTargetType::AttakerAlly, Move, TargetFormationCameraMotionPos, Attacker, Attacker},
    {UnitTargetType::Deffencer, Move, TargetCameraMotionPos, Defender, Defender},
    {UnitTargetType::DeffencerAlly, Move, TargetFormationCameraMotionPos, Defender, Defender},
    {UnitTargetType::AttakerBase, Move, TargetCameraMotionBasePos, Attacker, Attacker},
    {UnitTargetType::DeffencerBase, Move, TargetCameraMotionBasePos, Defender, Defender},
    {UnitTargetType::AttakerTrace, Trace, TargetCameraMotionPos, Attacker, Attacker},
    {UnitTargetType::DeffencerTrace, Trace, TargetCameraMotionPos, Defender, Defender},
    {UnitTargetType::MidllePosTraceWithAtkTarget, Trace, TargetByTargetPos, Attacker, Defender},
    {UnitTargetType::MidllePosTraceWithAtkTargetBase, TraceAtDepthZero, TargetByTargetBasePos, Attacker, Defender},
    {UnitTargetType::MidllePosTraceWithAtkSelfBase, Trace, TargetByTargetPos, Attacker, Attacker},
    {UnitTargetType::MidllePosTraceWithAtkNCenter, Trace, TargetByCenterPos, Attacker, Attacker},
    {UnitTargetType::MidllePosTraceWithAtkNAllyForm, Trace, TargetByFormationPos, Attacker, Attacker},
    {UnitTargetType::MidllePosTraceWithAtkNEnemyForm, Trace, TargetByFormationPos, Attacker, Defender},
    {UnitTargetType::MidllePosTraceWithDefNCenter, Trace, TargetByCenterPos, Defender, Defender},
    {UnitTargetType::MidllePosTraceWithDefNEnemyForm, Trace, TargetByFormationPos, Defender, Defender},
};

// The origin when a figure is missing.
Vec3 AimOf(const Focus& focus, const Part& part, const SkillCast& cast)
{
    // Both figures must exist even for an aim that ignores the second, so a row for one figure
    // names the same role twice and does not depend on the other side.
    const auto pivot = focus.pivot == Attacker ? cast.attacker : cast.FirstTarget();
    const auto target = focus.target == Attacker ? cast.attacker : cast.FirstTarget();
    return pivot && target ? focus.aim(part, *pivot, *target) : Vec3{};
}

// The camera catches up ever faster, and arrives at the end. It takes the camera's position over from any other move.
Tween Follow(const Focus& focus, const Ref<const Part>& part, const SkillCast& cast, Link<SceneObject> eye)
{
    // `focus` can be held by reference because it is a row of a constant table; `part` and `cast`
    // are copied, as the tween outlives this call.
    const auto catchUp = [&focus, part, cast, eye](float elapsed) {
        if (!eye)
            return;
        const Vec3 now = eye->transform.WorldPosition();
        // Each update closes a share of the gap that is left: at 0.1 a tenth of it, at 0.5 half,
        // at 1 all of it, wherever the aim is by then.
        const Vec3 next = Lerp(now, AimOf(focus, *part, cast), elapsed);
        eye->transform.SetWorldPosition({next.x, next.y, focus.kind == Trace ? now.z : 0});
    };
    // The setter is empty, since the running value serves only as the share for `catchUp`.
    return Tween::To(&*eye, "position", 0.0f, 1.0f, part->durationTime, [](float) {}).OnUpdate(catchUp);
}

} // namespace

Tween CameraMove(const Ref<const Part>& part, const SkillCast& cast, Camera& camera)
{
    const auto focus = std::ranges::find(Focuses, part->FocusCamera, &Focus::type);
    if (focus == std::end(Focuses)) {
        if (part->FocusCamera != UnitTargetType::None)
            Log::WarningOnce(fmt::format("there is no camera move of the kind {}", ToInt(part->FocusCamera)));
        return {};
    }
    if (focus->kind != Move)
        return Follow(*focus, part, cast, camera.Object());
    return Tweens::Move(camera.Object(), AimOf(*focus, *part, cast), part->durationTime, Tweens::Space::World);
}
