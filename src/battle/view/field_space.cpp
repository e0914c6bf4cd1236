/*
 * Converts between table places and local positions by UnitsPerWorldUnit, so that {2, 1, 0} is
 * stored as {500, 250, 0}, and adapts the offsets and easing codes of tables.
 */
#include "battle/view/field_space.h"

#include "engine/ui/tweens.h"

namespace FieldSpace {

Vec3 PlaceOf(const SceneObject& object)
{
    return object.transform.LocalPosition() / UnitsPerWorldUnit;
}

void Place(SceneObject& object, Vec3 place)
{
    object.transform.SetLocalPosition(place * UnitsPerWorldUnit);
}

Tween MoveTo(Link<SceneObject> object, Vec3 place, double seconds)
{
    return Tweens::Move(object, place * UnitsPerWorldUnit, seconds, Tweens::Space::Local);
}

// In the centre the offset is kept as it is, whereas a product with Facing would make its x 0.
Vec3 Mirrored(Vec3 offset, UnitPositionType side)
{
    return {side == UnitPositionType::Right ? -offset.x : offset.x, offset.y, offset.z};
}

float Facing(UnitPositionType side)
{
    return side == UnitPositionType::Left ? 1.0f : side == UnitPositionType::Right ? -1.0f : 0.0f;
}

Ease EaseOf(std::int32_t code)
{
    return code >= 0 && code <= ToInt(Ease::InOutFlash) ? static_cast<Ease>(code) : Ease::Default;
}

} // namespace FieldSpace
