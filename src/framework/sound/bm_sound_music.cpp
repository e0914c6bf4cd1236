#include "content/assets/asset.h"
#include "engine/sound/audio_source.h"
#include "framework/sound/bm_sound.h"

Load<Ref<AudioClip>> BMSound::LoadAudioClipBackground(const std::string& name)
{
    return BMAsset::LoadAudioClipAsObservable("sound/bgsound/" + name, name);
}

void BMSound::PlayAudioClipBackground(const std::string& strBG)
{
    if (!IsOn(AudioSoundVolumeType::Background))
        return;

    // The last request wins, whichever clip arrives last.
    musicRequest.End();
    if (strBG == lastBackground)
        return;
    musicRequest = LoadAudioClipBackground(strBG).Subscribe(this, [this, strBG](const Ref<AudioClip>& clip) {
        lastBackground = clip ? strBG : "";
        PlayMusic(clip);
    });
}

void BMSound::PlayAudioClipUpdateBGM()
{
    if (currentBGMType == AudioBackgroundBGMType::Update || !IsOn(AudioSoundVolumeType::Background))
        return;
    currentBGMType = AudioBackgroundBGMType::Update;
    PlayMusic(bgSound);
}

void BMSound::StopAudioBGM()
{
    if (backgroundSound)
        backgroundSound->Pause();
}

void BMSound::PlayAudioBGM()
{
    if (!backgroundSound || backgroundSound->IsPlaying())
        return;
    if (backgroundSound->IsPaused())
        backgroundSound->Resume();
    else
        backgroundSound->Play();
}

void BMSound::PlayMusic(Ref<AudioClip> clip)
{
    backgroundSound->SetClip(std::move(clip));
    backgroundSound->Play();
}
