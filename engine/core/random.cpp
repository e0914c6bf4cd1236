#include "engine/core/random.h"

#include "engine/core/managed.h"

#include <random>

namespace Random {

namespace {

struct State {
    std::mt19937 generator{std::random_device()()};
};
Managed<State> state;

} // namespace

std::int32_t Range(std::int32_t least, std::int32_t past)
{
    return past > least ? std::uniform_int_distribution(least, past - 1)(state->generator) : least;
}

float Range(float least, float most)
{
    return least + (most - least) * std::uniform_real_distribution<float>()(state->generator);
}

void Seed(std::uint32_t seed)
{
    state->generator.seed(seed);
}

} // namespace Random
