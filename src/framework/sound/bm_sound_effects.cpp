/*
 * Plays the short effects: touch and error sounds from sources that already hold their clip, the
 * others by loading a clip and passing it to a pool. Each request checks the effect channel first,
 * and a loaded clip goes through InTime, so a late one is dropped. Effects by id take their pack
 * and file name from the table that LoadEffectSound fills.
 */
#include "content/assets/asset.h"
#include "content/rows/sound_rows.h"
#include "engine/sound/audio_source.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"

Load<Ref<AudioClip>> BMSound::LoadAudioClipEffectSound(std::string_view name)
{
    return LoadAudioClipEffectSound("sound/effectsound", name);
}

Load<Ref<AudioClip>> BMSound::LoadAudioClipEffectSound(std::string_view pack, std::string_view name)
{
    return BMAsset::LoadAudioClipAsObservable(pack, name);
}

Load<Ref<AudioClip>> BMSound::LoadAudioShootEffectSound(std::string_view name)
{
    return BMAsset::LoadAudioClipAsObservable("sound/shootsound", name);
}

void BMSound::PlayAudioClipTouchSound()
{
    if (IsOn(AudioSoundVolumeType::Effect))
        touchSound->Play();
}

void BMSound::PlayAudioClipErrorSound()
{
    if (IsOn(AudioSoundVolumeType::Effect))
        errorSound->Play();
}

void BMSound::PlayAudioClipEffectSound(std::string_view strEffect)
{
    if (MayPlay(AudioSoundVolumeType::Effect))
        PlayEffect(LoadAudioClipEffectSound(strEffect));
}

void BMSound::PlayAudioClipUnitEffectSound(std::int32_t soundID)
{
    // An id without a row plays nothing.
    if (const auto row = effectSoundInfo.Get(soundID); row && MayPlay(AudioSoundVolumeType::Effect))
        PlayEffect(LoadAudioClipEffectSound(row->assetbundle, row->filename));
}

void BMSound::PlayAudioClipUnitEffectSound(std::int32_t soundID, float delay)
{
    // Without a scene sequence nothing is scheduled. The switches and the table are consulted when
    // the delay is over, not now.
    if (const TweenSequence later = BMScene::Sequence())
        later.AppendInterval(delay).AppendCallback([soundID] { Instance()->PlayAudioClipUnitEffectSound(soundID); });
}

void BMSound::PlayAudioShootEffectSound(DamageAttackSoundType atkType, DamageAttackSoundIntensityType intensity,
                                        std::int32_t material)
{
    if (!MayPlay(AudioSoundVolumeType::Effect))
        return;
    const std::string name = fmt::format("{}_{}_{}", atkType, material, ToInt(intensity));
    InTime(LoadAudioShootEffectSound(name)).Subscribe(this, [this](const Ref<AudioClip>& clip) {
        // Hits have a pool of their own but share the turn with effSound; PlayInPool takes it
        // modulo the pool's size.
        PlayInPool(clip, shootEffSound, eff);
    });
}

void BMSound::PlayEffect(const Load<Ref<AudioClip>>& load)
{
    InTime(load).Subscribe(this, [this](const Ref<AudioClip>& clip) { PlayInPool(clip, effSound, eff); });
}
