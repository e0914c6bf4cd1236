#pragma once

#include "base/enums/battle/unit_position_type.h"
#include "engine/flow/tween.h"
#include "engine/scene/link.h"

class SceneObject;

// The canvas on which figures stand. Tables give places in units of the world; its graphics are measured in smaller ones.
// Its draw layers: 0 the map, 1 what darkens it, 3 marks on the ground, 5 pieces, 6 effects, 8 bars, 9 numbers and words.
namespace FieldSpace {

constexpr float UnitsPerWorldUnit = 250;
constexpr std::int32_t BarLayer = 8;

// Of an object that lies directly on the field, in units of the world.
Vec3 PlaceOf(const SceneObject& object);
void Place(SceneObject& object, Vec3 place);
Tween MoveTo(Link<SceneObject> object, Vec3 place, double seconds);

// Tables are written for the left side: an offset with its x turned round for a unit on the right.
Vec3 Mirrored(Vec3 offset, UnitPositionType side);
// 1 on the left, -1 on the right, 0 in the centre.
float Facing(UnitPositionType side);

// The curve of a table's easing code; the default one for a code that has none.
Ease EaseOf(std::int32_t code);

} // namespace FieldSpace
