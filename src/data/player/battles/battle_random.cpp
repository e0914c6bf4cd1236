/*
 * Seeds two generators in the player state and draws from them, counting the play draws. Seeding
 * must come before the first draw, which goes straight through the stored generator.
 */
#include "data/player/battles/battle_random.h"

#include "data/player/battles/subtractive_random.h"
#include "data/player/player_state.h"
#include "engine/core/device_clock.h"
#include "engine/core/numbers.h"
#include "engine/core/ref.h"

namespace BMUserInfo {

namespace {

constexpr float StepsInOne = 10000;

} // namespace

void initPlayRand()
{
    State().randomSeed = static_cast<std::int32_t>(DeviceClock::Now().Ticks());
    initPlayRand(State().randomSeed);
}

void initPlayRand(std::int32_t seed)
{
    auto& state = State();
    state.playRandom = Ref<SubtractiveRandom>::Make(seed);
    // A clone starts at the same point but advances by itself, so local draws cannot shift the
    // play sequence.
    state.LocalRandom = state.playRandom.Clone();
    state.playRandCount = 0;
    state.tagArenalogCount = 0;
    state.GetPlayRandLogList.clear();
}

std::int32_t GetPlayRandomSeed()
{
    return State().randomSeed;
}

std::int32_t GetPlayRand(std::int32_t min, std::int32_t max)
{
    auto& state = State();
    const auto drawn = state.playRandom->Next(min, max);
    ++state.playRandCount;
    return drawn;
}

std::int32_t GetPlayRand(std::int32_t max)
{
    return GetPlayRand(0, max);
}

std::int32_t GetLocalPlayRand(std::int32_t min, std::int32_t max)
{
    return State().LocalRandom->Next(min, max);
}

float GetLocalPlayRandF(float min, float max)
{
    // The integer draw leaves out max, so 0 to 1 draws 0 to 9999 and gives at most 0.9999.
    return static_cast<float>(GetLocalPlayRand(Truncate(min * StepsInOne), Truncate(max * StepsInOne))) / StepsInOne;
}

} // namespace BMUserInfo
