#pragma once

#include "engine/core/ref.h"

struct SountEffectPartData;

// Starts the sounds of a step of a motion or of a damage effect, each after its delay.
void PlayPartSounds(const std::vector<Ref<SountEffectPartData>>& sounds);
