/*
 * Pins down the random sequence that replays depend on: SubtractiveRandom must give fixed samples
 * for a seed, and battle draws must use them in step. Play draws and local draws come from
 * separate sequences; initPlayRand starts both, and playRandCount counts the play draws alone.
 */
#include "data/player/battles/battle_random.h"
#include "data/player/battles/subtractive_random.h"
#include "data/player/player_test.h"
#include "engine/core/device_clock.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

constexpr auto Least = std::numeric_limits<std::int32_t>::min();
constexpr auto Most = std::numeric_limits<std::int32_t>::max();

std::vector<std::int32_t> Samples(std::int32_t seed, int count)
{
    SubtractiveRandom random(seed);
    std::vector<std::int32_t> samples(count);
    std::ranges::generate(samples, [&] { return random.InternalSample(); });
    return samples;
}

using BattleRandom = EngineTest;

} // namespace

TEST(SubtractiveRandom, GivesTheSequenceThatReplaysRelyOn)
{
    EXPECT_THAT(Samples(0, 3), ElementsAre(1559595546, 1755192844, 1649316166));
    EXPECT_EQ(Samples(-12345, 200), Samples(12345, 200));
    // The least int has no positive twin. It agrees with seed 0 for two samples and parts only at
    // the third.
    EXPECT_EQ(Samples(Least, 2), Samples(0, 2));
    EXPECT_NE(Samples(Least, 3), Samples(0, 3));

    // The thousandth sample, long after the table has turned over; the large seeds overflow while seeding.
    for (const auto& [seed, sample] : {std::pair(42, 2076300622), std::pair(2000000000, 605194397), std::pair(Most, 1295831522)})
        EXPECT_EQ(Samples(seed, 1000).back(), sample) << seed;
}

TEST(SubtractiveRandom, UsesOneSampleForEachDrawAndTwoForAHugeRange)
{
    const auto samples = Samples(0, 4);
    SubtractiveRandom random(0);
    EXPECT_THROW(random.Next(2, 1), std::out_of_range);
    EXPECT_EQ(random.Next(5, 5), 5);
    EXPECT_EQ(random.Next(Least, Most), -1755192846);
    // The refused range takes no sample, 5 to 5 takes one and the huge range two, so the fourth is
    // next.
    EXPECT_EQ(random.InternalSample(), samples[3]);
}

TEST_F(BattleRandom, LocalDrawsNeverShiftThePlaySequence)
{
    initPlayRand(0);
    // The first sample, 1559595546, is 0.7262 of 2147483647: 0.5 more makes 1.2262, and the first
    // play draw below 100 gives 72.
    EXPECT_FLOAT_EQ(GetLocalPlayRandF(0.5f, 1.5f), 1.2262f);
    for (const auto expected : {72, 81, 76, 55, 20}) {
        EXPECT_EQ(GetPlayRand(100), expected);
        GetLocalPlayRand(0, 10);
    }
    EXPECT_THROW(GetPlayRand(1, 0), std::out_of_range);
    EXPECT_EQ(State().playRandCount, 5);
}

TEST_F(BattleRandom, TheSeedFromTheClockReplaysItsBattle)
{
    initPlayRand();
    const auto seed = GetPlayRandomSeed();
    const auto drawn = GetPlayRand(Most);
    EXPECT_EQ(seed, static_cast<std::int32_t>(DeviceClock::Now().Ticks()));

    initPlayRand(7);
    // A given seed does not replace the remembered clock seed, so after seeding with 7 the seed of
    // the first battle still comes back.
    initPlayRand(GetPlayRandomSeed());
    EXPECT_EQ(GetPlayRand(Most), drawn);
    EXPECT_EQ(State().playRandCount, 1);
}
