#include "engine/ui/graphics/particle_system.h"
#include "support/engine_test.h"

namespace {

using ParticleSystemTest = EngineTest;

TEST_F(ParticleSystemTest, BurstsAfterItsDelayRunsOutAndBeginsAnewWhenShown)
{
    const auto object = Build(R"({
        "ParticleSystem": {"duration": 1, "startDelay": 0.5, "lifetime": [1, 1],
            "bursts": [{"count": 5, "cycles": 2, "interval": 0.4}]}})");
    const auto system = object->Get<ParticleSystem>();
    std::vector<int> counts;
    for (int step = 0; step < 5; ++step) {
        Pass(0.4);
        counts.push_back(system->ParticleCount());
    }
    EXPECT_THAT(counts, testing::ElementsAre(0, 5, 10, 5, 0));
    EXPECT_FALSE(system->IsPlaying());
    EXPECT_EQ(system->Time(), system->Duration());

    object->Show(false);
    system->SetFirstBurst({.count = 3});
    object->Show(true);
    Pass(0.6);
    EXPECT_EQ(system->ParticleCount(), 3);
    object->Show(false);
    EXPECT_FALSE(system->IsPlaying());
}

TEST_F(ParticleSystemTest, ALoopKeepsItsRateThroughLongFramesAndChildrenFollowOnlyWhenAsked)
{
    const auto object = Build(R"({"ParticleSystem": {"playWhenShown": false},
        "+Sparks": {
            "ParticleSystem": {"playWhenShown": false, "loop": true, "duration": 0.25, "rate": 8, "lifetime": [9, 9]}}})");
    const auto system = object->Get<ParticleSystem>();
    const auto sparks = object->Find("Sparks")->Get<ParticleSystem>();
    system->Play(false);
    EXPECT_FALSE(sparks->IsPlaying());

    system->Play();
    Clock::SetTimeScale(100);
    Frame::Step(0.021);
    system->Stop();
    Frames();
    EXPECT_EQ(sparks->ParticleCount(), 16);
    system->Clear();
    EXPECT_FALSE(sparks->IsPlaying());
}

TEST_F(ParticleSystemTest, AbsurdNumbersNeitherHangNorFillTheMemory)
{
    const auto object = Build(R"({
        "ParticleSystem": {"rate": 1000000000000.0, "maxParticles": 2147483647, "lifetime": [9, 9],
            "bursts": [{"count": 1, "cycles": 2147483647, "interval": 0}]}})");
    Frames(2);
    EXPECT_EQ(object->Get<ParticleSystem>()->ParticleCount(), 10'000);
}

} // namespace
