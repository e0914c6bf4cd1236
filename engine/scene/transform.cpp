/*
 * Works out where an object and its rectangle stand from anchors, pivot, position, added size,
 * rotation and scale. Setters store a value and call Moved, which drops cached world matrices
 * downwards, or Reshaped, which also renews the extent and passes it on to stretching children.
 * Getters that a layout can influence call Settle first and then compute from the fields; a world
 * matrix is rebuilt when it is next asked for. AnchorPoint and AnchorSpan read extents directly
 * and leave settling to their callers.
 */
#include "engine/scene/transform.h"

#include "engine/scene/scene_object.h"

#include <numbers>

namespace {

constexpr float DegreesPerRadian = 180 / std::numbers::pi_v<float>;

// Below a parent without scale every local value is as good as another.
float Share(float whole, float parent, float otherwise)
{
    return parent != 0 ? whole / parent : otherwise;
}

} // namespace

Transform::Transform(SceneObject& owner) : owner(&owner) {}

Vec3 Transform::LocalPosition() const
{
    Settle();
    const Vec2 from = AnchorPoint();
    return position.point + Vec3{from.x, from.y, 0};
}

void Transform::SetLocalPosition(Vec3 value)
{
    Settle();
    const Vec2 from = AnchorPoint();
    SetAnchoredPosition3D(value - Vec3{from.x, from.y, 0});
}

void Transform::SetLocalRotation(Vec3 angles)
{
    // Turning, scaling or moving doesn't alter the rectangle, so Moved is enough and no layout is
    // disturbed. An equal value keeps the cached matrices.
    if (std::exchange(rotation.angles, angles) != angles)
        Moved();
}

void Transform::SetLocalScale(Vec3 factors)
{
    if (std::exchange(scale.factors, factors) != factors)
        Moved();
}

void Transform::SetWorldPosition(Vec3 value)
{
    // Below a parent whose matrix has no inverse, as with a scale of zero, the position stays as
    // it was.
    const Transform* parent = Parent();
    if (!parent)
        SetLocalPosition(value);
    else if (const auto inverse = parent->WorldMatrix().Inverse())
        SetLocalPosition(inverse->Point(value));
}

Vec3 Transform::WorldRotation() const
{
    return WorldTurn().Angles();
}

void Transform::SetWorldRotation(Vec3 angles)
{
    const Transform* parent = Parent();
    const Matrix undoParent = parent ? parent->WorldTurn().Inverse().value_or(Matrix{}) : Matrix{};
    SetLocalRotation((undoParent * Matrix::Rotation(angles)).Angles());
}

Vec3 Transform::WorldScale() const
{
    const Transform* parent = Parent();
    return parent ? parent->WorldScale() * scale.factors : scale.factors;
}

void Transform::Rotate(Vec3 angles)
{
    // The new turn stands on the right, so it acts about the object's own axes.
    SetLocalRotation((Matrix::Rotation(rotation.angles) * Matrix::Rotation(angles)).Angles());
}

void Transform::LookAt(Vec3 point)
{
    const Vec3 way = point - WorldPosition();
    if (way == Vec3{})
        return;
    // Yaw comes from x and z, pitch from the height over the level distance, and there is no roll:
    // a way of (1, 0, 0) gives the angles (0, 90, 0), and (0, 1, 0) gives (-90, 0, 0).
    SetWorldRotation(Vec3{std::atan2(-way.y, std::hypot(way.x, way.z)), std::atan2(way.x, way.z), 0} * DegreesPerRadian);
}

const Matrix& Transform::WorldMatrix() const
{
    Settle();
    return SettledWorldMatrix();
}

Vec3 Transform::ToLocal(Vec3 worldPoint) const
{
    const auto inverse = WorldMatrix().Inverse();
    return inverse ? inverse->Point(worldPoint) : Vec3{};
}

Transform::Placement Transform::WorldPlacement() const
{
    return {WorldPosition(), WorldRotation(), WorldScale()};
}

void Transform::SetWorldPlacement(const Placement& placement)
{
    SetWorldPosition(placement.position);
    SetWorldRotation(placement.rotation);
    // A wanted scale of 6 below a parent of 2 becomes 3; on an axis where the parent has 0 the
    // present factor stays.
    const Vec3 above = Parent() ? Parent()->WorldScale() : Vec3{1, 1, 1};
    Vec3 factors;
    for (int axis : {0, 1, 2})
        factors[axis] = Share(placement.scale[axis], above[axis], scale.factors[axis]);
    SetLocalScale(factors);
}

void Transform::SetAnchors(Vec2 min, Vec2 max)
{
    if (anchor.min == min && anchor.max == max)
        return;
    anchor = {min, max};
    Reshaped();
}

void Transform::SetPivot(Vec2 point)
{
    if (std::exchange(pivot.point, point) != point)
        Reshaped();
}

void Transform::FillParent(float margin)
{
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({margin, margin}, {-margin, -margin});
}

Vec2 Transform::AnchoredPosition() const
{
    return AnchoredPosition3D().XY();
}

void Transform::SetAnchoredPosition(Vec2 value)
{
    SetAnchoredPosition3D({value.x, value.y, position.point.z});
}

Vec3 Transform::AnchoredPosition3D() const
{
    Settle();
    return position.point;
}

void Transform::SetAnchoredPosition3D(Vec3 value)
{
    if (std::exchange(position.point, value) != value)
        Moved();
}

Vec2 Transform::Size() const
{
    Settle();
    return extent;
}

void Transform::SetSize(Vec2 value)
{
    SetWidth(value.x);
    SetHeight(value.y);
}

void Transform::SetWidth(float width)
{
    // Only on a stretched axis does the width depend on the parent's extent, which a pending
    // layout may still change. In a parent 200 wide with anchors 0 and 1, a width of 150 is stored
    // as -50.
    if (anchor.min.x != anchor.max.x)
        Settle();
    SetAddedSize({width - AnchorSpan().x, size.added.y});
}

void Transform::SetHeight(float height)
{
    if (anchor.min.y != anchor.max.y)
        Settle();
    SetAddedSize({size.added.x, height - AnchorSpan().y});
}

Vec2 Transform::AddedSize() const
{
    Settle();
    return size.added;
}

void Transform::SetAddedSize(Vec2 value)
{
    if (std::exchange(size.added, value) != value)
        Reshaped();
}

Vec2 Transform::OffsetMin() const
{
    return AnchoredPosition() - AddedSize() * pivot.point;
}

Vec2 Transform::OffsetMax() const
{
    return OffsetMin() + AddedSize();
}

void Transform::SetOffsets(Vec2 min, Vec2 max)
{
    SetAddedSize(max - min);
    SetAnchoredPosition(min + (max - min) * pivot.point);
}

Rect Transform::LocalRect() const
{
    const Vec2 own = Size();
    return {-pivot.point.x * own.x, -pivot.point.y * own.y, own.x, own.y};
}

std::array<Vec3, 4> Transform::WorldCorners() const
{
    const Vec2 min = LocalRect().Min();
    const Vec2 max = LocalRect().Max();
    return {ToWorld({min.x, min.y, 0}), ToWorld({min.x, max.y, 0}), ToWorld({max.x, max.y, 0}), ToWorld({max.x, min.y, 0})};
}

void Transform::ParentChanged()
{
    Reshaped();
}

void Transform::ActiveChanged()
{
    DisturbLayout();
}

void Transform::ChildrenChanged()
{
    DisturbLayout();
}

void Transform::Woke()
{
    if (layoutHooks.woke)
        layoutHooks.woke(*owner);
}

Transform* Transform::Parent() const
{
    SceneObject* parent = owner->Parent().Get();
    return parent ? &parent->transform : nullptr;
}

// In the parent's space. Between two anchors it lies where the pivot lies in the own rectangle.
Vec2 Transform::AnchorPoint() const
{
    const Transform* parent = Parent();
    if (!parent)
        return {};
    // A parent 200 wide with its pivot at 0.5 puts the anchor 0 at (0 - 0.5) * 200 = -100, since
    // local space starts at the parent's pivot.
    return (anchor.min + (anchor.max - anchor.min) * pivot.point - parent->pivot.point) * parent->extent;
}

Vec2 Transform::AnchorSpan() const
{
    const Transform* parent = Parent();
    return parent ? (anchor.max - anchor.min) * parent->extent : Vec2{};
}

Matrix Transform::WorldTurn() const
{
    const Transform* parent = Parent();
    const Matrix own = Matrix::Rotation(rotation.angles);
    return parent ? parent->WorldTurn() * own : own;
}

const Matrix& Transform::SettledWorldMatrix() const
{
    if (isWorldKnown)
        return world;
    const Vec2 from = AnchorPoint();
    world = Matrix::Placement(position.point + Vec3{from.x, from.y, 0}, rotation.angles, scale.factors);
    // The parent's matrix becomes known before this one, which keeps the rule that none is known
    // below an unknown one; Moved relies on it.
    if (const Transform* parent = Parent())
        world = parent->SettledWorldMatrix() * world;
    isWorldKnown = true;
    return world;
}

void Transform::Settle() const
{
    if (layoutHooks.settle)
        layoutHooks.settle(*owner);
}

void Transform::Moved()
{
    // If this matrix is already unknown, so are those below it, and the walk can stop.
    if (!std::exchange(isWorldKnown, false))
        return;
    for (SceneObject* child : owner->ChildList())
        child->transform.Moved();
}

void Transform::Reshaped()
{
    // The matrices go first, as new anchors or a new pivot move the object and its children even
    // when the extent stays equal.
    Moved();
    DisturbLayout();
    const Vec2 now = AnchorSpan() + size.added;
    // An unchanged extent ends the recursion. When a parent grows from 200 to 300, a child with
    // anchors 0 and 1 and an added size of -20 goes from 180 to 280.
    if (std::exchange(extent, now) == now)
        return;
    for (SceneObject* child : owner->ChildList())
        if (child->transform.anchor.min != child->transform.anchor.max)
            child->transform.Reshaped();
}

void Transform::DisturbLayout()
{
    if (layoutHooks.disturbed)
        layoutHooks.disturbed(*owner);
}
