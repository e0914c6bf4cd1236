/*
 * Renders the mixer into memory through a loopback device and measures the samples, by their peak
 * for loudness and by their waves for pitch. The last test opens no loopback and checks that a
 * source still ends at its proper time.
 */
#include "engine/sound/audio_source.h"
#include "support/engine_test.h"

namespace {

constexpr int Rate = Mixer::LoopbackRate;

class Mixing : public EngineTest {
protected:
    // One second of a tone of 480 Hz.
    static Link<AudioSource> Tone(MixerGroup group)
    {
        // A period is 100 samples long, so a tenth of a second holds 48 waves.
        AudioClip::Samples samples{std::vector<std::int16_t>(Rate), 1, Rate};
        for (int i = 0; i < Rate; ++i)
            samples.values[i] = static_cast<std::int16_t>(10'000 * std::sin(i * 2 * M_PI / 100));
        const auto source = Scene::Root().AddChild("tone")->Add<AudioSource>();
        source->SetClip(Ref<AudioClip>::Make("tone", samples));
        source->SetGroup(group);
        return source;
    }
    // A tenth of a second, after as long for changes to settle.
    static std::vector<float> Listen()
    {
        Mixer::Render(Rate / 10);
        return Mixer::Render(Rate / 10);
    }
    static double Peak() { return std::ranges::max(Listen()); }
    static int Waves()
    {
        const auto stereo = Listen();
        int count = 0;
        // The samples of the two channels alternate. Steps of two stay on the first, and each rise
        // through zero counts as one wave.
        for (std::size_t i = 2; i < stereo.size(); i += 2)
            count += stereo[i - 2] < 0 && stereo[i] >= 0;
        return count;
    }
};

} // namespace

TEST_F(Mixing, LevelsMultiplyMuteIsSilentAndTheShifterTakesBackADoubledPitch)
{
    ASSERT_TRUE(Mixer::OpenLoopback());
    const auto source = Tone(MixerGroup::Voice);
    source->SetLoop(true);
    source->Play();
    const auto full = Peak();

    Mixer::SetValue("MasterVolume", -6);
    Mixer::SetValue("EffectVolume", -80);
    Mixer::TweenValueTo("VoiceVolume", -14, 0.5);
    Pass(0.5);
    // Decibels add up: -6 and -14 make -20, which is a tenth of the amplitude. The effect level
    // must not touch a voice.
    EXPECT_NEAR(Peak() / full, 0.1, 0.01);

    source->SetPitch(2);
    EXPECT_NEAR(Waves(), 96, 2);
    Mixer::SetValue("Pitch", 0.5f);
    EXPECT_NEAR(Waves(), 48, 3);

    Mixer::SetMute(source->Group(), true);
    EXPECT_LT(Peak(), 1e-4);
    EXPECT_TRUE(source->IsPlaying());
}

TEST_F(Mixing, WhatPlaysGoesOnOnTheNextDevice)
{
    ASSERT_TRUE(Mixer::OpenLoopback());
    const auto music = Tone(MixerGroup::Background), voice = Tone(MixerGroup::Voice), call = Tone(MixerGroup::Effect);
    music->SetLoop(true);
    for (const auto& source : {music, voice, call})
        source->Play();
    voice->Pause();
    call->Stop();
    // Longer than the clip. The music loops and the voice is paused, so neither may run out.
    Pass(1.5);
    const auto alone = Peak();
    Mixer::Reopen();
    EXPECT_NEAR(Peak(), alone, 0.01);

    music->Stop();
    EXPECT_LT(Peak(), 1e-4);
    voice->Resume();
    EXPECT_NEAR(Peak(), alone, 0.01);
    // Peak has used up part of the voice's second, so another full second goes past its end.
    Mixer::Render(Rate);
    EXPECT_FALSE(voice->IsPlaying());
}

TEST_F(Mixing, WithoutADeviceASourceKeepsRealTime)
{
    Clock::SetTimeScale(100);
    const auto source = Tone(MixerGroup::Effect);
    source->Play();
    Pass(0.5);
    source->Pause();
    Pass(2);
    source->Resume();
    Pass(0.4);
    // 0.5 + 0.4 = 0.9 of the clip's one second. Neither the pause nor the time scale of 100 may
    // count, and the next 0.2 goes past the end.
    EXPECT_TRUE(source->IsPlaying());
    Pass(0.2);
    EXPECT_FALSE(source->IsPlaying());
}
