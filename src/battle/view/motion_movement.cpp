/*
 * Appends an attacker's movement to a sequence, one step at a time. FindMovement gives the
 * function for a kind of step, which works on the line with the step and the cast. Dash and Back
 * become tweens of the line itself, with their goal fixed when they are appended. Jump and Blink
 * act in a callback and find their goal when the line gets there; an interval then holds the line
 * for endMotionTime.
 */
#include "battle/view/motion_movement.h"

#include "battle/view/field_space.h"
#include "data/rules/battles/battlefield.h"
#include "engine/ui/tweens.h"

namespace {

using Step = UnitMotionMovePartData;

// Where the attacker stands to strike a target that is at `place`; its height is left to the caller.
Vec3 InFrontOf(Vec3 place, const Step& step, const UnitFigure& attacker, const UnitFigure& target)
{
    const UnitPositionType side = attacker.Who().side;
    // Both gaps keep the two figures apart, but a unit that aims at itself needs none. An attacker
    // on the left with gaps of 0.5 and 0.7, a target at x 3 and a targetPos.x of 0.1 ends at 3 -
    // 1.2 + 0.1 = 1.9.
    const float gap = &attacker == &target ? 0 : attacker.Who().meleeGap + target.Who().meleeGap;
    return place + Vec3{side == UnitPositionType::Left ? -gap : gap, 0, 0} + FieldSpace::Mirrored(step.targetPos, side);
}

Vec3 TargetMotionPos(const Step& step, const UnitFigure& attacker, Link<UnitFigure> target)
{
    if (!target)
        return {};
    Vec3 place = InFrontOf(target->Position(), step, attacker, *target);
    // With IgnoreHeight the table's y is the height itself, not an offset from the target.
    if (step.IgnoreHeight)
        place.y = step.targetPos.y;
    return place;
}

// Without a target the attacker stays where it is.
Vec3 TargetMotionBasePos(const Step& step, const UnitFigure& attacker, Link<UnitFigure> target)
{
    if (!target)
        return attacker.Position();
    Vec3 place = InFrontOf(target->BasePosition(), step, attacker, *target);
    // Here IgnoreHeight drops the table's y and takes the height of the target's base.
    if (step.IgnoreHeight)
        place.y = target->BasePosition().y;
    return place;
}

Vec3 TargetFormationMotionPos(const Step& step, const UnitFigure& attacker, Link<UnitFigure> target)
{
    const Vec3 team = target ? BMContents::GetTeamPosition(target->Who().team) : Vec3{};
    // No melee gap is added here, and an attacker in the centre loses the x offset, as Facing is 0
    // for it.
    return team + step.targetPos * Vec3{FieldSpace::Facing(attacker.Who().side), 1, 1};
}

Vec3 CenterPos(const Step& step)
{
    return BMContents::GetCenterPosition() + step.targetPos;
}

Vec3 Destination(const Step& step, const SkillCast& cast)
{
    using enum UnitMotionTargetType;
    // The attacker must exist, as every case but the default dereferences it; Jump and Blink test
    // that in their callbacks first.
    switch (step.motionTargetType) {
    case Taget: return TargetMotionPos(step, *cast.attacker, cast.FirstTarget());
    case TargetFormation: return TargetFormationMotionPos(step, *cast.attacker, cast.FirstTarget());
    case Attacker: return TargetMotionPos(step, *cast.attacker, cast.attacker);
    case AttackerFormation: return TargetFormationMotionPos(step, *cast.attacker, cast.attacker);
    case TargetBase: return TargetMotionBasePos(step, *cast.attacker, cast.FirstTarget());
    case AttackerBase: return TargetMotionBasePos(step, *cast.attacker, cast.attacker);
    default: return CenterPos(step);
    }
}

void Stay(const TweenSequence&, const Ref<const Step>&, const SkillCast&) {}

void Dash(const TweenSequence& line, const Ref<const Step>& step, const SkillCast& cast)
{
    line.Append(
        cast.attacker->MoveTo(Destination(*step, cast), step->endMotionTime).SetEase(FieldSpace::EaseOf(step->movementEase)));
}

void Back(const TweenSequence& line, const Ref<const Step>& step, const SkillCast& cast)
{
    line.Append(cast.attacker->MoveTo(cast.attacker->BasePosition(), step->endMotionTime));
}

void Jump(const TweenSequence& line, const Ref<const Step>& step, const SkillCast& cast)
{
    line.AppendCallback([=] {
        const auto figure = cast.attacker;
        if (!figure)
            return;
        const Vec3 to = Destination(*step, cast) * FieldSpace::UnitsPerWorldUnit;
        // A jump home sets out from the base height, so that height left over from an earlier step
        // does not skew the arc.
        if (step->motionTargetType == UnitMotionTargetType::AttackerBase)
            figure->SetPosition({figure->Position().x, figure->BasePosition().y, figure->Position().z});
        Tweens::Jump(figure->Object(), to, step->jumpPower * FieldSpace::UnitsPerWorldUnit, 1, step->endMotionTime,
                     Tweens::Space::Local)
            .SetEase(FieldSpace::EaseOf(step->movementEase));
    });
    // The jump runs outside the line, which therefore has to wait for it.
    line.AppendInterval(step->endMotionTime);
}

// A blink knows no places of the layout: those lead to the centre.
void Blink(const TweenSequence& line, const Ref<const Step>& step, const SkillCast& cast)
{
    const bool isToPlace = step->motionTargetType == UnitMotionTargetType::TargetBase ||
                           step->motionTargetType == UnitMotionTargetType::AttackerBase;
    line.AppendCallback([=] {
        if (cast.attacker)
            cast.attacker->SetPosition(isToPlace ? CenterPos(*step) : Destination(*step, cast));
    });
    line.AppendInterval(step->endMotionTime);
}

struct Movement {
    UnitMotionMoveType type;
    AppendMovement append;
};
constexpr Movement Movements[] = {
    {UnitMotionMoveType::None, Stay}, {UnitMotionMoveType::Dash, Dash},   {UnitMotionMoveType::Back, Back},
    {UnitMotionMoveType::Jump, Jump}, {UnitMotionMoveType::Blink, Blink},
};

} // namespace

// `None` is a known kind whose function appends nothing; an unknown kind gives null, which the
// caller must test before calling it.
AppendMovement FindMovement(UnitMotionMoveType type)
{
    if (const auto row = std::ranges::find(Movements, type, &Movement::type); row != std::end(Movements))
        return row->append;
    Log::WarningOnce(fmt::format("there is no movement of the kind {}", ToInt(type)));
    return nullptr;
}
