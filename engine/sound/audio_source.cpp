#include "engine/sound/audio_source.h"

COMPONENT(AudioSource)

void AudioSource::SetClip(Ref<AudioClip> value)
{
    Stop();
    clip = std::move(value);
}

void AudioSource::SetGroup(MixerGroup value)
{
    group = value;
    ApplyOptions();
}

void AudioSource::SetLoop(bool on)
{
    loop = on;
    ApplyOptions();
}

void AudioSource::SetPitch(float value)
{
    pitch = value;
    ApplyOptions();
}

void AudioSource::Play()
{
    ApplyOptions();
    channel.Play(clip);
}

void AudioSource::Shown()
{
    if (playsWhenShown)
        Play();
}
