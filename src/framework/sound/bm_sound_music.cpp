#include "content/assets/asset.h"
#include "engine/sound/audio_source.h"
#include "framework/sound/bm_sound.h"

Load<Ref<AudioClip>> BMSound::LoadAudioClipBackground(const std::string& name)
{
    return BMAsset::LoadAudioClipAsObservable("sound/bgsound/" + name, name);
}

void BMSound::PlayAudioClipBackground(const std::string& strBG)
{
    wantedBackground = strBG;
    if (!IsOn(AudioSoundVolumeType::Background))
        return;

    if (strBG == lastBackground)
        return PlayAudioBGM();

    // The last request wins, whichever clip arrives last.
    lastBackground = strBG;
    musicRequest = LoadAudioClipBackground(strBG).Subscribe(this, [this](const Ref<AudioClip>& clip) {
        if (!clip)
            lastBackground.clear();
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
