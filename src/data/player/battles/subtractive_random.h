#pragma once

#include <array>
#include <cstdint>

// Knuth's subtractive generator. Battles and replays on other devices hang on its exact sequence.
class SubtractiveRandom {
public:
    explicit SubtractiveRandom(std::int32_t seed);

    // From min up to but not including max; min when both are equal. Throws std::out_of_range when min is greater.
    std::int32_t Next(std::int32_t min, std::int32_t max);

    // One step of the sequence: from 0 to 2147483646.
    std::int32_t InternalSample();

private:
    std::array<std::int32_t, 56> table{}; // the first place is not used
    int first = 0;
    int second = 21;
};
