#pragma once

#include "engine/ui/tween_animation.h"

// Groups of a template's animations, which a screen plays from their start, or puts back to it, with one call.

class TweenAnimationExtensions : public Component {
public:
    std::vector<Link<TweenAnimation>> ani;
    FIELDS_OF(Component, ani)

    void AllPlay();
    void AllRewind();
    METHODS(AllPlay, AllRewind)
};

// Every animation that stands on one of these objects.
class TweenAnimationExtensions2 : public Component {
public:
    std::vector<Link<SceneObject>> ani;
    FIELDS_OF(Component, ani)

    void AllPlay();
    void AllRewind();
    METHODS(AllPlay, AllRewind)
};

// A group of groups.
class TweenAnimationExtensionsLinker : public Component {
public:
    std::vector<Link<TweenAnimationExtensions>> extensions;
    FIELDS_OF(Component, extensions)

    void AllPlay();
    void AllRewind();
    METHODS(AllPlay, AllRewind)
};
