/*
 * Collects the mixer's output through its loopback while the game is stepped, and judges it
 * afterwards. Listen adds the samples due for the time passed and, about every 0.1 s, notes which
 * tracks play. Loudness filters the samples, cuts them into overlapping blocks and averages those
 * above a gate; Faults sets that and the peak against the limits. The samples of the whole run
 * stay in memory, and both measures go through them anew at each call.
 */
#include "tools/viewer/ear.h"

#include "engine/scene/scene.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/graphics/video_player.h"

#include <sndfile.h>

namespace {

constexpr int Channels = 2;
constexpr float Silence = -70; // LUFS
constexpr float GateBelowMean = 10;
constexpr std::size_t StepsPerBlock = 4;    // of 0.1 s
constexpr double SecondsBetweenLooks = 0.1; // at what plays

// Takes power, not amplitude, hence 10 and not 20. The logarithm of 0 would be minus infinity.
float Decibels(double power)
{
    return power > 0 ? float(10 * std::log10(power)) : Mixer::Silence;
}

// One of the standard's two filters at 48 kHz.
struct Filter {
    double b0, b1, b2, a1, a2;
    double z1 = 0, z2 = 0;

    double Pass(double value)
    {
        // z1 is read before it is replaced, and takes up the old z2 before that changes, so these
        // lines can't be reordered.
        const double result = b0 * value + z1;
        z1 = b1 * value - a1 * result + z2;
        z2 = b2 * value - a2 * result;
        return result;
    }
};
constexpr Filter Head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
constexpr Filter HighPass{1, -2, 1, -1.99004745483398, 0.99007225036621};
// The coefficients hold for this rate alone.
static_assert(Mixer::LoopbackRate == 48000);

// The power that is heard in each 0.4 s, every 0.1 s.
std::vector<double> BlocksOf(std::span<const float> samples)
{
    constexpr std::size_t SamplesPerStep = std::size_t(Mixer::LoopbackRate) / 10 * Channels;
    // An unfinished step at the end is dropped.
    std::vector<double> steps(samples.size() / SamplesPerStep);
    for (std::size_t channel = 0; channel < Channels; ++channel) {
        // Fresh copies, as the filters carry state from sample to sample and the channels mustn't
        // mix.
        Filter head = Head, highPass = HighPass;
        for (std::size_t i = channel; i < steps.size() * SamplesPerStep; i += Channels) {
            const double heard = highPass.Pass(head.Pass(samples[i]));
            // Adds up the mean squares of both channels: a step has 9600 samples, 4800 to a
            // channel, so each square weighs 2/9600.
            steps[i / SamplesPerStep] += heard * heard * Channels / SamplesPerStep;
        }
    }
    std::vector<double> blocks;
    // The window slides by one step: 10 steps give 7 blocks, and fewer than 4 give none.
    for (std::size_t end = StepsPerBlock; end <= steps.size(); ++end)
        blocks.push_back(std::accumulate(&steps[end - StepsPerBlock], steps.data() + end, 0.0) / StepsPerBlock);
    return blocks;
}

float LoudnessOf(double power)
{
    return Decibels(power) - 0.691f;
}

// Of the blocks above the gate.
double MeanPower(std::span<const double> blocks, float gate)
{
    double sum = 0;
    int count = 0;
    for (const double power : blocks)
        if (LoudnessOf(power) > gate) {
            sum += power;
            ++count;
        }
    return count ? sum / count : 0;
}

// Music and movies.
std::set<std::string> PlayingTracks()
{
    // As a set, one clip on two sources counts once and is no clash.
    std::set<std::string> tracks;
    for (const auto& source : Scene::Root().GetAllBelow<AudioSource>())
        if (source->Group() == MixerGroup::Background && source->IsPlaying())
            tracks.insert(source->Clip()->Name());
    for (const auto& player : Scene::Root().GetAllBelow<VideoPlayer>())
        if (player->IsPlaying())
            tracks.insert("a movie");
    return tracks;
}

} // namespace

Ear::Ear()
{
    if (!Mixer::OpenLoopback())
        throw std::runtime_error("the mixer can't be heard");
}

void Ear::Listen(double passed)
{
    Mixer::OpenLoopback(); // again, when the game was started anew
    seconds += passed;
    // What is due in total less what is held, so rounding errors don't add up. A first frame of
    // 0.02 s asks for 960.
    const auto frames = std::llround(seconds * Mixer::LoopbackRate) - std::ssize(samples) / Channels;
    std::ranges::copy(Mixer::Render(int(frames)), std::back_inserter(samples));

    if (seconds < nextLook)
        return;
    nextLook = seconds + SecondsBetweenLooks;
    const auto tracks = PlayingTracks();
    music.insert(tracks.begin(), tracks.end());
    if (tracks.size() > 1)
        clashes.insert(fmt::format("{} at once", fmt::join(tracks, " and ")));
}

float Ear::Loudness() const
{
    const auto blocks = BlocksOf(samples);
    const float mean = LoudnessOf(MeanPower(blocks, Silence));
    // A mean of -24 puts the second gate at -34, which keeps pauses from pulling the result down.
    return std::max(Silence, LoudnessOf(MeanPower(blocks, std::max(Silence, mean - GateBelowMean))));
}

float Ear::Peak() const
{
    float peak = 0;
    for (const float sample : samples)
        peak = std::max(peak, std::abs(sample));
    // Squared into a power: a peak of 0.5 gives about -6 dB, and 1 gives 0.
    return Decibels(peak * peak);
}

std::vector<std::string> Ear::Faults() const
{
    std::vector<std::string> faults(clashes.begin(), clashes.end());
    const float loudness = Loudness(), peak = Peak();
    if (peak > 0)
        faults.push_back(fmt::format("clips by {:.1f} dB", peak));
    // Asked first, or silence would be called 44.5 dB too quiet.
    if (loudness <= Silence)
        faults.push_back(music.empty() ? "silence" : fmt::format("silence, though {} plays", fmt::join(music, " and ")));
    else if (loudness < Quietest)
        faults.push_back(fmt::format("{:.1f} dB too quiet", Quietest - loudness));
    else if (loudness > Loudest)
        faults.push_back(fmt::format("{:.1f} dB too loud", loudness - Loudest));
    return faults;
}

void Ear::Write(const std::string& file) const
{
    SF_INFO info{};
    info.channels = Channels;
    info.samplerate = Mixer::LoopbackRate;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> sound(sf_open(file.c_str(), SFM_WRITE, &info), sf_close);
    if (!sound)
        throw std::runtime_error(file + " can't be written");
    // Without this, samples beyond full scale would wrap around in 16 bits.
    sf_command(sound.get(), SFC_SET_CLIPPING, nullptr, SF_TRUE);
    // Counts single samples, not frames.
    sf_write_float(sound.get(), samples.data(), std::ssize(samples));
}
