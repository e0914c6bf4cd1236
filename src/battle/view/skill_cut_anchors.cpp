/*
 * Two components enter their object in a shared record when they are created, and static getters
 * hand it out to code that has no link to them. The background also places itself anew in each
 * late update.
 */
#include "battle/view/skill_cut_anchors.h"

#include "engine/ui/camera.h"
#include "framework/scenes/main_camera_object.h"

COMPONENT(SkillCutBGObject)
COMPONENT(SkillCutCanvasObject)

namespace {

constexpr float DistanceFromCamera = 7.5f;

struct Anchors {
    Link<SceneObject> background, canvas;
};
Managed<Anchors> anchors;

} // namespace

Link<SceneObject> SkillCutBGObject::skillcutBG()
{
    return anchors->background;
}

void SkillCutBGObject::Created()
{
    anchors->background = Object();
}

void SkillCutBGObject::LateUpdate()
{
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    const Vec3 eye = camera->Object()->transform.WorldPosition();
    // The distance runs along the world's z axis, however the camera is turned.
    Object()->transform.SetWorldPosition(eye + Vec3{0, 0, DistanceFromCamera});
    // It faces the point at height zero straight below or above the camera, so it tilts with the
    // camera's height.
    Object()->transform.LookAt({eye.x, 0, eye.z});
}

Link<SceneObject> SkillCutCanvasObject::skillcutCanvas()
{
    return anchors->canvas;
}

void SkillCutCanvasObject::Created()
{
    anchors->canvas = Object();
}
