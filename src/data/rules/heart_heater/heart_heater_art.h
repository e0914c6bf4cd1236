#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class Image;
class SceneObject;

// The heart heater's icons, and new objects for the points of its map. A point type is a HeartHeaterMapType.
namespace BMHeartHeater {

void SetBuffIconSprite(std::int32_t passiveIcon, Link<Image> image);

Stream<Link<SceneObject>> InstantiateMapAni(std::int32_t pointType);
Stream<Link<SceneObject>> InstantiateMapIcon(std::int32_t pointType);
Stream<Link<SceneObject>> InstantiateParticle(std::int32_t pointType);

} // namespace BMHeartHeater
