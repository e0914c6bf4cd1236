#pragma once

#include <algorithm>
#include <cstdint>

// How far a bar is filled, from 0 to 1. `ofNothing` answers for a whole of 0 or less, such as the way beyond the last level.
constexpr float ShareOf(std::int64_t part, std::int64_t whole, float ofNothing = 0)
{
    return whole <= 0 ? ofNothing : static_cast<float>(std::clamp(double(part) / double(whole), 0.0, 1.0));
}
