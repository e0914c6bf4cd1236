#pragma once

#include <cstdint>

// Chance for looks. Nothing that decides a result draws from here.
namespace Random {

// From `least` up to but without `past`; `least` when there is nothing between.
std::int32_t Range(std::int32_t least, std::int32_t past);
float Range(float least, float most);
void Seed(std::uint32_t seed);

} // namespace Random
