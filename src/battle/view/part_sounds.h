#pragma once

#include "content/rows/fwd.h"
#include "engine/core/ref.h"

// Starts the sounds of a step of a motion or of a damage effect, each after its delay.
void PlayPartSounds(const std::vector<Ref<SountEffectPartData>>& sounds);
