#pragma once

#include "engine/scene/link.h"

class Camera;

// The main camera of the current scene, looked up once.
namespace MainCameraObject {

// None in a scene without one.
Link<Camera> mainCamera();

// For the scene manager: the next user looks the camera up anew.
void Forget();

} // namespace MainCameraObject
