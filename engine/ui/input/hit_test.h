#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/scene_object.h"

// The topmost object that catches a touch at this point of the screen, or none.
Link<SceneObject> HitTest(Vec2 screenPoint);
