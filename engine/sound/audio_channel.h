#pragma once

#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"

// Plays one clip at a time into a group of the mixer, in real time. Without a device it only keeps the time.
class AudioChannel {
public:
    struct Options {
        MixerGroup group = MixerGroup::Master;
        bool loop = false;
        float pitch = 1;
    };

    AudioChannel() = default;
    AudioChannel(const AudioChannel&) = delete;
    ~AudioChannel();

    void SetOptions(const Options& value);
    // From the start; none only stops.
    void Play(Ref<AudioClip> value);
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const;
    bool IsPaused() const { return isPaused; }
    // How much of the clip the device has played. None while it plays nothing.
    std::optional<double> HeardSeconds() const;

private:
    void FollowMixer();
    void StartWhenDecoded();
    void StartSource();
    void Apply() const;
    unsigned Source() const;
    bool IsHeard() const;
    double Position() const;
    void SettlePosition();

    Options options;
    Ref<AudioClip> clip; // none when stopped
    unsigned source = 0;
    unsigned device = 0; // the mixer's number for the one that has the source
    bool isPaused = false;
    double positionThen = 0;
    Micros then = 0;
    Slot decoded;
    Slot mixerChanges;
};
