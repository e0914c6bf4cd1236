/*
 * Plays a clip through an OpenAL source and counts the position on its own clock, so that time
 * goes on without a device and a new device can take over at the same place. Play leads through
 * StartWhenDecoded to StartSource, which makes the source if need be and starts it. The position
 * is positionThen plus the time since `then`, so SettlePosition must run before a change to how
 * that time counts.
 */
#include "engine/sound/audio_channel.h"

#include <AL/alext.h>

namespace {

constexpr float GreatestGain = 10;

} // namespace

AudioChannel::~AudioChannel()
{
    if (Source())
        alDeleteSources(1, &source);
}

// 0 while there is none, or once its device is gone.
unsigned AudioChannel::Source() const
{
    return device == Mixer::Device() ? source : 0;
}

void AudioChannel::SetOptions(const Options& value)
{
    // The time so far still counts at the old pitch: 2 seconds at 1.5 add 3 before the new pitch
    // takes over.
    SettlePosition();
    options = value;
    Apply();
}

void AudioChannel::Play(Ref<AudioClip> value)
{
    Stop();
    clip = std::move(value);
    if (!mixerChanges.IsActive())
        mixerChanges = Mixer::Changes().Subscribe(&Owner::Program(), [this] { FollowMixer(); });
    if (clip)
        StartWhenDecoded();
}

// Its levels have changed, or it has another device, on which this goes on where it was.
void AudioChannel::FollowMixer()
{
    if (device == Mixer::Device())
        return Apply();
    // While decoding goes on, StartSource will itself pick up the new device, and a clip that has
    // stopped or ended isn't started again.
    if (decoded.IsActive() || !(isPaused || IsPlaying()))
        return;
    SettlePosition();
    StartWhenDecoded();
}

void AudioChannel::StartWhenDecoded()
{
    if (Mixer::IsOpen())
        decoded = AudioClip::WhenDecoded(clip).Subscribe(&Owner::Program(), [this] { StartSource(); });
}

void AudioChannel::StartSource()
{
    if (!Mixer::IsOpen())
        return;
    if (!Source())
        alGenSources(1, &source);
    device = Mixer::Device();
    then = Clock::RealTime();
    alSourcei(source, AL_BUFFER, static_cast<ALint>(clip->Buffer()));
    // A looped position runs on past the end: 7.5 in a clip of 3 seconds starts at 1.5.
    alSourcef(source, AL_SEC_OFFSET, static_cast<float>(std::fmod(positionThen, clip->Length())));
    Apply();
    if (!isPaused)
        alSourcePlay(source);
}

void AudioChannel::Pause()
{
    if (!IsPlaying())
        return;
    SettlePosition();
    isPaused = true;
    if (Source())
        alSourcePause(source);
}

void AudioChannel::Resume()
{
    // Settled while isPaused still holds, so the pause itself adds nothing.
    SettlePosition();
    if (std::exchange(isPaused, false) && Source() && !decoded.IsActive())
        alSourcePlay(source);
}

void AudioChannel::Stop()
{
    // Ended first, so that StartSource isn't called once the clip is gone.
    decoded.End();
    if (Source()) {
        alSourceStop(source);
        // OpenAL won't delete a buffer that a source still holds, so it is detached before the
        // clip is let go.
        alSourcei(source, AL_BUFFER, AL_NONE);
    }
    clip = nullptr;
    isPaused = false;
    positionThen = 0;
    then = Clock::RealTime();
}

bool AudioChannel::IsPlaying() const
{
    if (!clip || isPaused)
        return false;
    if (decoded.IsActive())
        return true;
    if (!Source())
        return options.loop || Position() < clip->Length();
    return IsHeard();
}

bool AudioChannel::IsHeard() const
{
    ALint sourceState = AL_STOPPED;
    if (Source())
        alGetSourcei(source, AL_SOURCE_STATE, &sourceState);
    return sourceState == AL_PLAYING;
}

std::optional<double> AudioChannel::HeardSeconds() const
{
    if (!IsHeard())
        return std::nullopt;
    ALfloat seconds = 0;
    alGetSourcef(source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

// A shifted voice is heard only through the shifter.
void AudioChannel::Apply() const
{
    if (!Source())
        return;
    const auto shifter = options.group == MixerGroup::Voice ? Mixer::ShifterSlot() : 0;
    // OpenAL's default maximum of 1 would cap a louder group.
    alSourcef(source, AL_MAX_GAIN, GreatestGain);
    alSourcef(source, AL_GAIN, Mixer::Gain(options.group));
    alSourcef(source, AL_PITCH, options.pitch);
    alSourcei(source, AL_LOOPING, options.loop);
    alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(shifter ? Mixer::SilencingFilter() : AL_FILTER_NULL));
    alSource3i(source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(shifter), 0, AL_FILTER_NULL);
}

double AudioChannel::Position() const
{
    return positionThen + (isPaused || decoded.IsActive() ? 0 : ToSeconds(Clock::RealTime() - then) * options.pitch);
}

void AudioChannel::SettlePosition()
{
    positionThen = Position();
    then = Clock::RealTime();
}
