/*
 * Produces a repeatable sequence of numbers from a seed and scales them to a range. The
 * constructor fills and mixes a table of 55 numbers; each InternalSample then replaces one of them
 * with a difference and returns it. Next draws one sample, or two for very wide ranges, so the
 * order and number of calls are part of the result.
 */
#include "data/player/battles/subtractive_random.h"

#include <limits>
#include <stdexcept>

namespace {

constexpr std::int32_t Modulus = 2147483647;
constexpr std::int32_t SeedingConstant = 161803398;
constexpr int Places = 55;

// Large seeds do overflow here, and the sequence depends on their wrapping around.
std::int32_t WrappingSubtract(std::int32_t a, std::int32_t b)
{
    return static_cast<std::int32_t>(std::int64_t{a} - b);
}

std::int32_t NotNegative(std::int32_t value)
{
    return value < 0 ? value + Modulus : value;
}

} // namespace

SubtractiveRandom::SubtractiveRandom(std::int32_t seed)
{
    // The lowest 32-bit value has no positive counterpart, so it takes Modulus instead. Seeds 5
    // and -5 give the same sequence.
    const std::int32_t magnitude = seed == std::numeric_limits<std::int32_t>::min() ? Modulus : std::abs(seed);
    std::int32_t previous = SeedingConstant - magnitude;
    std::int32_t next = 1;
    table[Places] = previous;
    for (int i = 1; i < Places; ++i) {
        // 21 and 55 share no factor, so i from 1 to 54 reaches each place from 1 to 54 once and
        // never 0.
        const int place = 21 * i % Places;
        table[place] = next;
        next = NotNegative(WrappingSubtract(previous, next));
        previous = table[place];
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i <= Places; ++i)
            table[i] = NotNegative(WrappingSubtract(table[i], table[1 + (i + 30) % Places]));
}

std::int32_t SubtractiveRandom::InternalSample()
{
    first = first % Places + 1;
    second = second % Places + 1;
    const std::int32_t difference = WrappingSubtract(table[first], table[second]);
    // A result of Modulus would make the share in Next reach 1 and let max itself come out.
    table[first] = difference == Modulus ? Modulus - 1 : NotNegative(difference);
    return table[first];
}

std::int32_t SubtractiveRandom::Next(std::int32_t min, std::int32_t max)
{
    if (min > max)
        throw std::out_of_range("a random number's lower bound is above its upper bound");
    const std::int64_t range = std::int64_t{max} - min;
    double share = 0;
    // Equal bounds still draw a sample, so even such a call moves the sequence on.
    if (range <= Modulus) {
        share = InternalSample() * (1.0 / Modulus);
    } else {
        // One sample has too few bits for such a range: a second one gives it a sign.
        const double sample = InternalSample();
        const double signedSample = InternalSample() % 2 == 0 ? -sample : sample;
        share = (signedSample + (Modulus - 1.0)) / (2.0 * Modulus - 1.0);
    }
    // With min 10, max 20 and a sample of 1073741824, the share is just over 0.5, which gives 5
    // and so 15.
    return static_cast<std::int32_t>(static_cast<std::int64_t>(share * static_cast<double>(range)) + min);
}
