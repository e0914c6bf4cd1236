/*
 * Runs the music on a single source, one track at a time. A request is noted as wanted even while
 * the channel is off, then loaded and handed to PlayMusic. The pause flag outlives the loading, so
 * StopAudioBGM also holds back a track that is still on its way.
 */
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
    isMusicPaused = false;
    if (!IsOn(AudioSoundVolumeType::Background))
        return;

    if (strBG == lastBackground)
        return PlayAudioBGM();

    // The last request wins, whichever clip arrives last.
    lastBackground = strBG;
    // Assigning to the slot drops the previous request. A failed load clears lastBackground, or
    // asking for the same track again would take the shortcut above and never reload it.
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
    isMusicPaused = true;
    if (backgroundSound)
        backgroundSound->Pause();
}

void BMSound::PlayAudioBGM()
{
    isMusicPaused = false;
    if (!backgroundSound || backgroundSound->IsPlaying())
        return;
    if (backgroundSound->IsPaused())
        backgroundSound->Resume();
    else
        backgroundSound->Play();
}

// A track that arrives late waits until the music goes on.
void BMSound::PlayMusic(Ref<AudioClip> clip)
{
    backgroundSound->SetClip(std::move(clip));
    if (!isMusicPaused)
        backgroundSound->Play();
}
