#pragma once

// Two generators of one seed. All that decides a battle draws from the play generator, so that the same seed replays it;
// what only changes its look draws from the local one.
namespace BMUserInfo {

// Seeds from the clock, and remembers that seed.
void initPlayRand();
void initPlayRand(std::int32_t seed);
// The last seed taken from the clock.
std::int32_t GetPlayRandomSeed();

// From min, or 0, up to but not including max.
std::int32_t GetPlayRand(std::int32_t min, std::int32_t max);
std::int32_t GetPlayRand(std::int32_t max);
std::int32_t GetLocalPlayRand(std::int32_t min, std::int32_t max);
// In steps of 0.0001.
float GetLocalPlayRandF(float min, float max);

} // namespace BMUserInfo
