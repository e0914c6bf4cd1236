#include "engine/sound/audio_channel.h"

#include <AL/alext.h>

namespace {

constexpr float GreatestGain = 10;

} // namespace

AudioChannel::~AudioChannel()
{
    if (source && Mixer::IsOpen())
        alDeleteSources(1, &source);
}

void AudioChannel::SetOptions(const Options& value)
{
    SettlePosition();
    options = value;
    Apply();
}

void AudioChannel::Play(Ref<AudioClip> value)
{
    Stop();
    clip = std::move(value);
    if (clip && Mixer::IsOpen())
        decoded = AudioClip::WhenDecoded(clip).Subscribe(&Owner::Program(), [this] { StartSource(); });
}

void AudioChannel::StartSource()
{
    if (!source) {
        alGenSources(1, &source);
        mixerChanges = Mixer::Changes().Subscribe(&Owner::Program(), [this] { Apply(); });
    }
    alSourcei(source, AL_BUFFER, static_cast<ALint>(clip->Buffer()));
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
    if (source)
        alSourcePause(source);
}

void AudioChannel::Resume()
{
    SettlePosition();
    if (std::exchange(isPaused, false) && source && !decoded.IsActive())
        alSourcePlay(source);
}

void AudioChannel::Stop()
{
    decoded.End();
    if (source) {
        alSourceStop(source);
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
    if (!source)
        return options.loop || Position() < clip->Length();
    return IsHeard();
}

bool AudioChannel::IsHeard() const
{
    ALint sourceState = AL_STOPPED;
    if (source)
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
    if (!source)
        return;
    const auto shifter = options.group == MixerGroup::Voice ? Mixer::ShifterSlot() : 0;
    alSourcef(source, AL_MAX_GAIN, GreatestGain);
    alSourcef(source, AL_GAIN, Mixer::Gain(options.group));
    alSourcef(source, AL_PITCH, options.pitch);
    alSourcei(source, AL_LOOPING, options.loop);
    alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(shifter ? Mixer::SilencingFilter() : AL_FILTER_NULL));
    alSource3i(source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(shifter), 0, AL_FILTER_NULL);
}

double AudioChannel::Position() const
{
    return positionThen + (isPaused ? 0 : ToSeconds(Clock::RealTime() - then) * options.pitch);
}

void AudioChannel::SettlePosition()
{
    positionThen = Position();
    then = Clock::RealTime();
}
