/*
 * Turns a camera script into tweens. Each kind of effect has a function that makes the tween of
 * one part, and a table joins the kinds to their functions. StartSkillCamera goes through that
 * table, and PutOn lays the parts of one kind one behind the other. Each kind counts its time from
 * zero, so different kinds overlap. Slow motion and music change state outside the camera, so
 * their tweens set it back both on completion and when killed.
 */
#include "battle/view/skill_camera.h"

#include "battle/view/camera_moves.h"
#include "battle/view/field_space.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/camera.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/main_camera_object.h"
#include "framework/sound/bm_sound.h"

namespace {

using Part = UnitMotionCameraMovePartData;

Tween Shake(const Ref<const Part>& part, const SkillCast&, Camera& camera)
{
    // Both ways turn the camera and share their fields, but `fadeOut` counts only for the shake.
    if (!part->AnotherTypeTogle)
        return Tweens::PunchRotation(camera.Object(), part->cameraOffset, part->durationTime, part->vibrato, part->randomness);
    const Tweens::Shaking shaking{part->cameraOffset, part->vibrato, part->randomness, part->fadeOut};
    return Tweens::ShakeRotation(camera.Object(), shaking, part->durationTime);
}

// It runs between factors of the game speed, so that it begins at the speed in force.
Tween Slow(const Ref<const Part>& part, const SkillCast&, Camera& camera)
{
    // A time scale of 1.5 at a game speed of 1.5 gives a factor of 1. While the clock is paused, 1
    // is taken instead of the quotient.
    const float present = Clock::IsPaused() ? 1 : Clock::TimeScale() / BMUnit::GetAniSpeed();
    const auto setSpeed = [](float factor) { BMUnit::SetPlayGameAniSpeed(BMUnit::ConvertDefaltTimeScale(factor)); };
    // The game speed is read at the end, so a change made during the slow motion holds afterwards.
    const auto endBulletTime = [] { BMUnit::SetPlayGameAniSpeed(BMUnit::GetAniSpeed()); };
    // With the toggle on, a part of 2 seconds reaches its factor after 1.
    const float seconds = part->AnotherTypeTogle ? part->durationTime / 2 : part->durationTime;
    return Tween::To(&camera, "slow", present, part->timescale, seconds, setSpeed)
        .OnComplete(endBulletTime)
        .OnKilled(endBulletTime);
}

Tween Rotate(const Ref<const Part>& part, const SkillCast&, Camera& camera)
{
    // The goal is counted from the base rotation and not from the present one, so offsets don't
    // add up, and one of zero turns the camera home. Zoom does the same with its base.
    return Tweens::Rotate(camera.Object(), BMContents::GetBaseUnitCameraRotation() + part->cameraOffset, part->durationTime);
}

Tween Zoom(const Ref<const Part>& part, const SkillCast&, Camera& camera)
{
    return Tweens::Zoom(&camera, BMContents::GetBaseCameraOthZoom() + part->zoomSize, part->durationTime);
}

// The music comes back also when the script is cut short.
Tween LowerMusic(const Ref<const Part>& part, const SkillCast&, Camera&)
{
    const auto sound = BMSound::Instance();
    const bool isOn = sound->GetSoundOn(AudioSoundVolumeType::Background) == SoundOptionType::On;
    // Music is only ever lowered: at a volume of 0.5, a part that asks for 0.6 gives no tween and
    // takes no time on its line.
    if (!isOn || part->bgmVolume <= 0 || part->bgmVolume >= sound->GetSoundVolume(AudioSoundVolumeType::Background))
        return {};
    // Completion and kill may both call this. The flag is shared by the copies of the callback, so
    // only the first call restarts the music.
    const auto restore = [sound, isDue = Ref<bool>::Make(true)] {
        if (std::exchange(*isDue, false) && sound)
            sound->InitBGM();
    };
    return Tween::Idle(&Owner::Program(), part->bgmDownTime)
        .OnBegin([sound, part] { sound->SetBGM(part->bgmVolume); })
        .OnComplete(restore)
        .OnKilled(restore);
}

// Each kind has a line of its own, on which its parts follow one another.
struct Line {
    UnitMotionCameraEffectType type;
    Tween (*make)(const Ref<const Part>& part, const SkillCast& cast, Camera& camera);
    // Kinds without it also play when the camera is to stay where it is.
    bool movesCamera;
};
constexpr Line Lines[] = {
    {UnitMotionCameraEffectType::Move, CameraMove, true}, {UnitMotionCameraEffectType::Rotate, Rotate, true},
    {UnitMotionCameraEffectType::Shake, Shake, true},     {UnitMotionCameraEffectType::Slow, Slow, false},
    {UnitMotionCameraEffectType::Zoom, Zoom, true},       {UnitMotionCameraEffectType::BGM, LowerMusic, false},
};

void PutOn(const TweenSequence& sequence, const Line& line, const UnitMotionCameraMoveData& script, const SkillCast& cast,
           Camera& camera)
{
    double time = 0;
    for (const Ref<const Part> part : script.motionList) {
        if (part->effectType != line.type)
            continue;
        // A wait counts from the end of the part before: waits of 1 and 0.5 with lengths of 2 and
        // 1 start the parts at 1 and 3.5. Music parts have their wait ignored.
        if (line.type != UnitMotionCameraEffectType::BGM)
            time += part->startRateTime;
        // All tweens are made here, while the script is laid out, so the volume and speed that the
        // functions look up are those of this moment and not of the part's start.
        if (const Tween tween = line.make(part, cast, camera)) {
            sequence.Insert(time, tween.SetEase(FieldSpace::EaseOf(part->CameraEase)));
            time += tween.Duration();
        }
    }
}

} // namespace

bool StartSkillCamera(const TweenSequence& sequence, const SkillCast& cast, std::int32_t cameraID, bool moves)
{
    const auto script = BMUnit::GetMotionCameraInfo(cameraID);
    const auto camera = MainCameraObject::mainCamera();
    if (!script || !camera || !sequence)
        return false;
    for (const Line& line : Lines) {
        if (line.movesCamera && !moves)
            continue;
        // A zoom keeps its own time when the motion skips a step.
        const TweenSequence own = line.type == UnitMotionCameraEffectType::Zoom ? BMScene::Sequence() : sequence;
        PutOn(own, line, *script, cast, *camera);
        // One that stayed empty would wait for ever.
        own.AppendInterval(0);
    }
    return true;
}
