#include "battle/scene/battle_camera.h"

#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/camera.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/main_camera_object.h"

namespace {

constexpr float LeastWideSize = 2.2f;
constexpr float FastestZoomingSpeed = 1.4f; // a faster battle stays in the wide view
constexpr double GlideSeconds = 0.5;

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

void BattleCamera::InitCamera(std::int32_t wave)
{
    BMContents::SetCurrentWave(wave);
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    Tween::KillAllOn(camera.Get());
    Tween::KillAllOn(camera->Object().Get());
    camera->Object()->transform.SetLocalPosition(BMContents::GetBaseUnitCameraPosition());
    camera->Object()->transform.SetLocalRotation(BMContents::GetBaseUnitCameraRotation());
    const ContentsType content = BMUserInfo::State().SelectContents;
    const bool isWide = content != ContentsType::WorldRaid && BMUserInfo::GetContentsSpeedState(content);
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

void BattleCamera::ShowControl()
{
    const auto camera = MainCameraObject::mainCamera();
    if (!camera)
        return;
    GlideToHeight(camera, BMContents::GetBaseControlCameraPosition().y);
    if (BMUserInfo::State().SelectContents != ContentsType::WorldRaid)
        Tweens::Zoom(camera, WideSize(), Zooms() ? GlideSeconds : 0);
}
