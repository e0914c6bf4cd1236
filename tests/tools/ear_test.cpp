/*
 * Tests the ear on tones of known level, then on whole battles. Play starts an endless tone in a
 * mixer group, and Listen runs the game frame by frame and lets the ear hear each one. The ear
 * gathers over the whole test, so later checks build on what was heard before.
 */
#include "engine/sound/audio_source.h"
#include "support/engine_test.h"
#include "tools/viewer/ear.h"
#include "tools/viewer/listening.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class EarTest : public EngineTest {
protected:
    // A lasting tone of 1 kHz.
    static Link<AudioSource> Play(const char* name, MixerGroup group, double decibels)
    {
        constexpr int Rate = Mixer::LoopbackRate;
        AudioClip::Samples samples{std::vector<std::int16_t>(2 * Rate), 2, Rate};
        // Left and right alternate, and the whole-number i / 2 gives both the same value: 2 and 3
        // are both moment 1. One second holds 1000 full waves, so the loop has no jump. At -6
        // decibels the peak is about half of full scale.
        for (int i = 0; i < 2 * Rate; ++i)
            samples.values[i] = std::int16_t(INT16_MAX * std::pow(10, decibels / 20) * std::sin(i / 2 * 2 * M_PI * 1000 / Rate));
        const auto source = Scene::Root().AddChild(name)->Add<AudioSource>();
        source->SetClip(Ref<AudioClip>::Make(name, samples));
        source->SetGroup(group);
        source->SetLoop(true);
        source->Play();
        return source;
    }

    void Listen(double seconds)
    {
        // A part of a frame counts as a whole one.
        for (int frame = 0; frame < seconds / FrameSeconds; ++frame) {
            Frames();
            ear.Listen(FrameSeconds);
        }
    }

    Ear ear;
};

TEST_F(EarTest, MeasuresLoudnessWithoutThePausesAndFindsClippingClashesAndSilence)
{
    // Midway between the bounds, a tone is as far as can be from too quiet and too loud. The
    // checks expect its loudness to equal its peak in decibels.
    constexpr float Right = (Ear::Quietest + Ear::Loudest) / 2;
    const auto town = Play("town", MixerGroup::Background, Right);
    Listen(3);
    EXPECT_NEAR(ear.Loudness(), Right, 0.3);
    town->Pause();
    Listen(3);
    EXPECT_NEAR(ear.Loudness(), Right, 0.3) << "a pause is no quiet music";
    EXPECT_THAT(ear.Faults(), IsEmpty());

    town->Resume();
    Play("boss", MixerGroup::Background, -6);
    Play("blow", MixerGroup::Effect, -1);
    Listen(1);
    // The order counts here. Two background tones clash, and boss and blow peak at about 0.50 and
    // 0.89 of full scale, so together they can pass 1 and clip.
    EXPECT_THAT(ear.Faults(), ElementsAre("boss and town at once", HasSubstr("clips by"), HasSubstr("too loud")));
}

TEST_F(EarTest, AWonAndALostBattleSoundAsTheyShould)
{
    Window::SetSize(1280, 720);
    for (const char* battle : {"DungeonPlayPrefab", "HeroDungeonPlayPrefab"}) {
        EXPECT_THAT(Listening::Hear({.listens = true}, battle).faults, IsEmpty()) << battle;
        // Each battle starts from a new launch, not from what the last one left.
        Relaunch();
    }
}

} // namespace
