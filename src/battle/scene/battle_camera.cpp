/*
 * Places the main camera for a wave and then glides it between two rests: the action view at the
 * battlefield's base size, and the control view, which is at least as wide. InitCamera has to run
 * first, since it sets the wave for BMContents, where the positions and sizes come from. A world
 * raid keeps the base size in both views.
 */
#include "battle/scene/battle_camera.h"

#include "battle/core/battle.h"
#include "data/player/local_settings.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/camera.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/main_camera_object.h"

namespace {

constexpr float LeastWideSize = 2.2f;
constexpr float FastestZoomingSpeed = 1.4f; // a faster battle stays in the wide view
constexpr double GlideSeconds = 0.5;

// A base size of 1.8 gives 2.2, while 2.6 stays 2.6, so the wide view is never narrower than the
// base.
float WideSize()
{
    return std::max(LeastWideSize, BMContents::GetBaseUnitCameraOrthographicSize());
}

bool Zooms()
{
    return BMUnit::GetAniSpeed() <= FastestZoomingSpeed;
}

// Also undoes what a skill has left of its own move.
void GlideToHeight(Link<Camera> camera, float y)
{
    const Vec3 home = BMContents::GetBaseUnitCameraPosition();
    Tweens::Move(camera->Object(), {home.x, y, home.z}, GlideSeconds, Tweens::Space::Local);
    Tweens::Rotate(camera->Object(), BMContents::GetBaseUnitCameraRotation(), GlideSeconds);
}

} // namespace

void BattleCamera::InitCamera(const Battle& battle)
{
    BMContents::SetCurrentWave(battle.currentWave);
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    // Zooms run on the camera, moves and turns on its object. Either would go on and pull the
    // camera away from the values set below, so both are stopped.
    Tween::KillAllOn(camera.Get());
    Tween::KillAllOn(camera->Object().Get());
    camera->Object()->transform.SetLocalPosition(BMContents::GetBaseUnitCameraPosition());
    camera->Object()->transform.SetLocalRotation(BMContents::GetBaseUnitCameraRotation());
    const bool isWide = !battle.IsWorldRaid() && BMUserInfo::GetContentsSpeedState(battle.content);
    camera->orthographicSize = isWide ? WideSize() : BMContents::GetBaseUnitCameraOrthographicSize();
    camera->farPlane = BMContents::GetBaseUnitCameraFarClipPlane();
}

void BattleCamera::ShowAction()
{
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    GlideToHeight(camera, BMContents::GetBaseUnitCameraPosition().y);
    if (Zooms())
        Tweens::Zoom(camera, BMContents::GetBaseUnitCameraOrthographicSize(), GlideSeconds);
}

void BattleCamera::ShowControl(const Battle& battle)
{
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    GlideToHeight(camera, BMContents::GetBaseControlCameraPosition().y);
    // In a fast battle the duration is 0 and the wide size applies at once; ShowAction then leaves
    // it alone.
    if (!battle.IsWorldRaid())
        Tweens::Zoom(camera, WideSize(), Zooms() ? GlideSeconds : 0);
}
