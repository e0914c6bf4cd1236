#pragma once

#include "engine/scene/component.h"
#include "engine/sound/audio_channel.h"

// A channel on a scene object. It stops when hidden; on a kept object it plays on through scene changes.
class AudioSource : public Component {
public:
    const Ref<AudioClip>& Clip() const { return clip; }
    // Stops what plays.
    void SetClip(Ref<AudioClip> value);
    MixerGroup Group() const { return group; }
    void SetGroup(MixerGroup value);
    void SetLoop(bool on);
    void SetPitch(float value);

    // From the start.
    void Play();
    void Pause() { channel.Pause(); }
    void Resume() { channel.Resume(); }
    void Stop() { channel.Stop(); }
    bool IsPlaying() const { return channel.IsPlaying(); }
    bool IsPaused() const { return channel.IsPaused(); }
    METHODS(Play, Stop)

protected:
    void Shown() override;
    void Hidden() override { Stop(); }

private:
    void ApplyOptions() { channel.SetOptions({group, loop, pitch}); }

    Ref<AudioClip> clip;
    MixerGroup group = MixerGroup::Effect;
    bool loop = false;
    float pitch = 1;
    bool playsWhenShown = false;
    FIELDS_OF(Component, clip, group, loop, pitch, playsWhenShown)

    AudioChannel channel;
};
