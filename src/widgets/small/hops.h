#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/link.h"

// Lets an object hop on the spot. However often that is interrupted, it comes down where it stood.
class Hops {
public:
    Tween Begin(Link<SceneObject> object, float height, int count, double seconds);
    void Stop();

private:
    Link<SceneObject> hopper;
    Vec2 rest;
    Tween tween;
};
