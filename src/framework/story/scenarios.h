#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/link.h"

namespace BMScenarios {

// Reads the story album.
Sequence LoadScenarios();

// A new large figure of a hero or a commander, by the number of its picture.
Stream<Link<SceneObject>> InstantiateScenarioCharactor(std::int32_t detailImageID);

} // namespace BMScenarios
