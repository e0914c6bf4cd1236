#include "engine/sound/audio_clip.h"

#include "engine/flow/sequence.h"
#include "engine/scene/pack_entry.h"
#include "engine/sound/mixer.h"

#include <AL/al.h>
#include <cstring>
#include <sndfile.h>

namespace {

constexpr sf_count_t FramesPerRead = 16384;

// A sound file in memory, opened for decoding.
class SoundFile {
public:
    explicit SoundFile(std::string_view bytes) : bytes(bytes)
    {
        SF_VIRTUAL_IO access{&Length, &Seek, &ReadBytes, nullptr, &Tell};
        file.reset(sf_open_virtual(&access, SFM_READ, &info, this));
        if (!file || info.channels > 2 || info.samplerate <= 0)
            throw std::runtime_error("this is no sound of one or two channels");
    }

    double Seconds() const { return static_cast<double>(info.frames) / info.samplerate; }

    // Through floats, since decoded music can peak above full scale, where whole numbers would wrap around.
    AudioClip::Samples Decode()
    {
        AudioClip::Samples samples{{}, info.channels, info.samplerate};
        std::vector<float> chunk(FramesPerRead * info.channels);
        const auto toWhole = [](float value) {
            return static_cast<std::int16_t>(Truncate(std::clamp(value, -1.0f, 1.0f) * INT16_MAX));
        };
        while (const auto count = sf_read_float(file.get(), chunk.data(), std::ssize(chunk))) {
            const std::size_t end = samples.values.size();
            samples.values.resize(end + std::size_t(count));
            std::transform(chunk.data(), chunk.data() + count, samples.values.data() + end, toWhole);
        }
        return samples;
    }

private:
    static SoundFile& Of(void* self) { return *static_cast<SoundFile*>(self); }
    static sf_count_t Length(void* self) { return std::ssize(Of(self).bytes); }
    static sf_count_t Tell(void* self) { return Of(self).at; }

    static sf_count_t Seek(sf_count_t offset, int whence, void* self)
    {
        const auto origin = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(self) : Length(self);
        return Of(self).at = std::clamp<sf_count_t>(SaturatingAdd(origin, offset), 0, Length(self));
    }

    static sf_count_t ReadBytes(void* to, sf_count_t count, void* self)
    {
        const auto copied = static_cast<sf_count_t>(Of(self).bytes.copy(static_cast<char*>(to), count, Tell(self)));
        Of(self).at += copied;
        return copied;
    }

    std::string_view bytes;
    sf_count_t at = 0;
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file{nullptr, sf_close};
};

Sequence DeliverWhenDecoded(Ref<AudioClip> clip, Load<Ref<AudioClip>> load)
{
    co_await Until([clip] { return !clip || !Mixer::IsOpen() || clip->Buffer(); });
    load.Deliver(clip);
}

} // namespace

Ref<AudioClip> AudioClip::Read(Pack& pack, std::string_view name)
{
    for (const auto* extension : {".wav", ".mp3", ".ogg"})
        if (const auto entry = PackEntry::Find(pack, std::string(name) + extension)) {
            const auto decode = [entry = *entry] {
                const auto file = entry.Read();
                return file ? SoundFile(*file).Decode() : Samples();
            };
            const auto file = entry->Read();
            return file ? Ref<AudioClip>::Make(std::string(name), SoundFile(*file).Seconds(), decode) : nullptr;
        }
    return nullptr;
}

Load<Ref<AudioClip>> AudioClip::WhenDecoded(Ref<AudioClip> clip)
{
    Load<Ref<AudioClip>> load;
    RunAlways(DeliverWhenDecoded(std::move(clip), load));
    return load;
}

AudioClip::AudioClip(std::string name, Samples samples)
    : name(std::move(name)),
      seconds(static_cast<double>(samples.values.size()) / samples.channels / samples.rate),
      decode([samples = std::move(samples)] { return samples; })
{
}

AudioClip::AudioClip(std::string name, double seconds, std::function<Samples()> decode)
    : name(std::move(name)), seconds(seconds), decode(std::move(decode))
{
}

AudioClip::~AudioClip()
{
    if (buffer && device == Mixer::Device())
        alDeleteBuffers(1, &buffer);
}

unsigned AudioClip::Buffer()
{
    if (!Mixer::IsOpen())
        return 0;
    if (buffer && device == Mixer::Device())
        return buffer;
    // Deferred if the system refuses a thread: then it is decoded below.
    if (!decoding.valid())
        decoding = std::async(std::launch::async | std::launch::deferred, decode);
    if (!Mixer::IsLoopback() && decoding.wait_for(std::chrono::seconds(0)) == std::future_status::timeout)
        return 0;

    const auto samples = decoding.get();
    device = Mixer::Device();
    alGenBuffers(1, &buffer);
    alBufferData(buffer, samples.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.values.data(),
                 static_cast<ALsizei>(std::span(samples.values).size_bytes()), samples.rate);
    return buffer;
}
