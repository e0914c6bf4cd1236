/*
 * Looks the main camera up on first use, and again once the link is empty or forgotten.
 */
#include "framework/scenes/main_camera_object.h"

#include "engine/core/managed.h"
#include "engine/ui/camera.h"

namespace {

Managed<Link<Camera>> cached;

} // namespace

Link<Camera> MainCameraObject::mainCamera()
{
    if (!*cached)
        *cached = Camera::Main();
    return *cached;
}

void MainCameraObject::Forget()
{
    *cached = nullptr;
}
