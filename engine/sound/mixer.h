#pragma once

#include "engine/core/enum.h"
#include "engine/flow/tween.h"

#include <string_view>
#include <vector>

ENUM(MixerGroup, Master = 0, Background = 1, Voice = 2, Effect = 3)

// The sound device and the levels of its groups. Without a device everything works the same, silently.
namespace Mixer {

constexpr float Silence = -80; // dB
constexpr int LoopbackRate = 48000;

// False, with one line in the log, when there is no device. ResetManagers closes it.
bool Open();
// For tests and tools: the mix goes nowhere until Render asks for so many stereo frames of it. Full scale is 1, and nothing holds
// louder moments down. Clips are decoded at once.
bool OpenLoopback();
bool IsLoopback();
std::vector<float> Render(int frames);
bool IsOpen();
// A number that no earlier device had; 0 while there is none. Sources and buffers go with theirs.
unsigned Device();
// Takes another device, on which all that plays goes on. After Open this happens by itself while there is none.
void Reopen();
// While the program is in the background.
void SetSuspended(bool suspended);

// "MasterVolume", "BackgroundVolume", "VoiceVolume", "EffectVolume" in dB from -80 to 20, and "Pitch" and "FFTsize" of
// the pitch shifter on voices. Another name throws.
float Value(std::string_view name);
void SetValue(std::string_view name, float value);
// What plays in the group goes on silently. Its level stays.
void SetMute(MixerGroup group, bool on);
// In real time.
Tween TweenValueTo(std::string_view name, float value, double seconds);
void KillTweens();

// For the sources: the factor of a group under the master, the shifter's slot (0 while it rests), and word of changes.
float Gain(MixerGroup group);
unsigned ShifterSlot();
unsigned SilencingFilter();
Stream<> Changes();

} // namespace Mixer
