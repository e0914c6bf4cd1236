#pragma once

#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tween_animation.h"

namespace HeartHeater {

// Plays the tween animations on an object, and sparks. Either may be none.
inline void PlayEffect(Link<SceneObject> animations, Link<ParticleSystem> particle = nullptr)
{
    for (const auto& animation : TweenAnimation::AllOn(animations))
        animation->Restart();
    if (particle)
        particle->Play();
}

} // namespace HeartHeater
