#include "engine/sound/mixer.h"

#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <dlfcn.h>

namespace Mixer {

namespace {

struct Parameter {
    std::string_view name;
    float value;
    float least;
    float greatest;
};

constexpr float Loudest = 20;
constexpr int SemitonesPerOctave = 12;
constexpr double SecondsBetweenLooks = 1;

unsigned devicesOpened = 0;

struct State {
    ~State() { Close(); }

    void Close()
    {
        if (!context)
            return;
        alDeleteAuxiliaryEffectSlots(1, &slot);
        alDeleteEffects(1, &shifter);
        alDeleteFilters(1, &silencer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(std::exchange(context, nullptr));
        alcCloseDevice(device);
    }

    // The first four in the order of MixerGroup.
    std::array<Parameter, 6> parameters{{{"MasterVolume", 0, Silence, Loudest},
                                         {"BackgroundVolume", 0, Silence, Loudest},
                                         {"VoiceVolume", 0, Silence, Loudest},
                                         {"EffectVolume", 0, Silence, Loudest},
                                         {"Pitch", 1, 0.5f, 2},
                                         {"FFTsize", 1024, 256, 4096}}};
    std::array<bool, 4> isMuted{}; // in the order of MixerGroup
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool isLoopback = false;
    bool isSuspended = false;
    ALuint shifter = 0;
    ALuint slot = 0;
    ALuint silencer = 0;
    Subject<> changes;
    Slot looks;
    Owner tweens;
};
Managed<State> state;

Parameter& Named(std::string_view name)
{
    const auto found = std::ranges::find(state->parameters, name, &Parameter::name);
    if (found == state->parameters.end())
        throw std::invalid_argument(fmt::format("the mixer has no value {}", name));
    return *found;
}

void TuneShifter()
{
    const auto cents = static_cast<int>(std::lround(std::log2(Value("Pitch")) * SemitonesPerOctave * 100));
    const auto semitones = static_cast<int>(std::lround(cents / 100.0));
    alEffecti(state->shifter, AL_PITCH_SHIFTER_COARSE_TUNE, semitones);
    alEffecti(state->shifter, AL_PITCH_SHIFTER_FINE_TUNE, cents - semitones * 100);
    alAuxiliaryEffectSloti(state->slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(state->shifter));
}

bool Use(ALCdevice* device, const ALCint* attributes)
{
    state->context = device ? alcCreateContext(device, attributes) : nullptr;
    if (!state->context) {
        if (device)
            alcCloseDevice(device);
        Log::WarningOnce("there is no sound device, so the game is silent");
        return false;
    }
    ++devicesOpened;
    state->device = device;
    alcMakeContextCurrent(state->context);
    alGenEffects(1, &state->shifter);
    alEffecti(state->shifter, AL_EFFECT_TYPE, AL_EFFECT_PITCH_SHIFTER);
    alGenAuxiliaryEffectSlots(1, &state->slot);
    alGenFilters(1, &state->silencer);
    alFilteri(state->silencer, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    alFilterf(state->silencer, AL_LOWPASS_GAIN, 0);
    if (Value("Pitch") != 1)
        TuneShifter();
    return true;
}

bool OpenDefault()
{
    // Where several sounds together are too loud for the device, they are held down instead of cut off. On headphones the
    // library would also imitate a room, which turns music shrill and dull.
    constexpr ALCint attributes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, ALC_HRTF_SOFT, ALC_FALSE, 0};
    return Use(alcOpenDevice(nullptr), attributes);
}

// A device is lost when the system's sound server restarts, or with the last one that was plugged in. There may also have been
// none since the start.
void ReopenIfLost()
{
    ALCint isConnected = ALC_FALSE;
    if (IsOpen())
        alcGetIntegerv(state->device, ALC_CONNECTED, 1, &isConnected);
    if (!isConnected && !state->isSuspended)
        Reopen();
}

// Left to itself, the library holds on to the device that it began with, and is silent for good once that is unplugged.
void FollowTheSystemsDevice()
{
    const std::string file = Files::DataFolder() + "/openal.conf";
    if (Files::Write(file, "[pulse]\nallow-moves = true\n"))
        setenv("ALSOFT_CONF", file.c_str(), /*overwrite=*/0);
}

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// While there is no device, the libraries would explain that on the console at every look for one.
void KeepLooksQuiet()
{
    setenv("ALSOFT_LOGLEVEL", "0", /*overwrite=*/0);
    if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY))
        if (void* setHandler = dlsym(alsa, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&Ignore))>(setHandler)(&Ignore);
}

float Factor(MixerGroup group)
{
    const auto level = state->parameters.at(ToInt(group)).value;
    return level > Silence ? std::pow(10.0f, level / 20) : 0;
}

} // namespace

bool Open()
{
    if (IsOpen())
        return true;
    FollowTheSystemsDevice();
    KeepLooksQuiet();
    state->looks = Interval(SecondsBetweenLooks).Subscribe(&Owner::Program(), &ReopenIfLost);
    return OpenDefault();
}

bool OpenLoopback()
{
    constexpr ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,           ALC_FREQUENCY,   LoopbackRate,
                                 ALC_OUTPUT_LIMITER_SOFT,  ALC_FALSE,       0};
    if (!IsOpen())
        state->isLoopback = Use(alcLoopbackOpenDeviceSOFT(nullptr), format);
    return IsOpen();
}

bool IsLoopback()
{
    return state->isLoopback;
}

std::vector<float> Render(int frames)
{
    std::vector<float> samples(2 * static_cast<std::size_t>(frames));
    alcRenderSamplesSOFT(state->device, samples.data(), frames);
    return samples;
}

bool IsOpen()
{
    return state->context;
}

unsigned Device()
{
    return IsOpen() ? devicesOpened : 0;
}

void Reopen()
{
    state->Close();
    if (state->isLoopback ? OpenLoopback() : OpenDefault())
        state->changes.Publish();
}

void SetSuspended(bool suspended)
{
    state->isSuspended = suspended;
    if (IsOpen())
        (suspended ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(state->device);
}

float Value(std::string_view name)
{
    return Named(name).value;
}

void SetValue(std::string_view name, float value)
{
    auto& parameter = Named(name);
    parameter.value = value > parameter.least ? std::min(value, parameter.greatest) : parameter.least;
    if (IsOpen() && name == "Pitch")
        TuneShifter();
    state->changes.Publish();
}

Tween TweenValueTo(std::string_view name, float value, double seconds)
{
    const auto lasting = Named(name).name;
    return Tween::To(
               &state->tweens, lasting, [lasting] { return Value(lasting); }, [lasting](float now) { SetValue(lasting, now); },
               value, seconds)
        .InRealTime();
}

void KillTweens()
{
    state->tweens.EndAll();
}

void SetMute(MixerGroup group, bool on)
{
    state->isMuted.at(ToInt(group)) = on;
    state->changes.Publish();
}

float Gain(MixerGroup group)
{
    if (state->isMuted.at(ToInt(group)))
        return 0;
    return Factor(MixerGroup::Master) * (group == MixerGroup::Master ? 1 : Factor(group));
}

unsigned ShifterSlot()
{
    return Value("Pitch") != 1 ? state->slot : 0;
}

unsigned SilencingFilter()
{
    return state->silencer;
}

Stream<> Changes()
{
    return state->changes;
}

} // namespace Mixer
