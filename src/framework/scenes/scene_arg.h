#pragma once

#include "engine/core/ref.h"

enum class SceneType : std::int32_t;

// The base of what a screen is told to show. It travels with the change of scene, as a popup's record does, and stays with the
// screen: who comes back to it finds it as it was left.
struct SceneArg {
    virtual ~SceneArg() = default;
    virtual SceneType Scene() const = 0;
};
