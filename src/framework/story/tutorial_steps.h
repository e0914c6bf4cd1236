#pragma once

#include "engine/flow/sequence.h"
#include "engine/scene/link.h"

class TutorialItem;

namespace TutorialSteps {

void HideAll(const SceneObject& holder);
// Plays the steps below the holder one after another, each until it is complete. `begun` runs as a step is shown.
Sequence Play(Link<SceneObject> holder, std::function<void(Link<TutorialItem>)> begun);

} // namespace TutorialSteps
