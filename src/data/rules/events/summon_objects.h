#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class SceneObject;

// New objects for the summon screens, chosen by a summon's id or by its type.
namespace BMEvent {

Stream<Link<SceneObject>> GetEventGachaBtnNew(std::int32_t gachaType);
Stream<Link<SceneObject>> GetEventNPCCube2(std::int32_t gachaID);
Stream<Link<SceneObject>> GetEventCubeNew(std::int32_t gachaType);
Stream<Link<SceneObject>> GetEventAni(std::int32_t aniIndex);

} // namespace BMEvent
