#pragma once

#include <cstddef>
#include <cstdint>
#include <initializer_list>

// Hashes the three parts of a key so that small, neighbouring ids spread over all bits.
constexpr std::size_t HashParts(std::int64_t a, std::int64_t b, std::int64_t c)
{
    constexpr std::uint64_t GoldenRatio = 0x9E3779B97F4A7C15;
    std::uint64_t hash = 0;
    for (const std::int64_t part : {a, b, c}) {
        hash = (hash ^ static_cast<std::uint64_t>(part)) * GoldenRatio;
        hash ^= hash >> 32;
    }
    return static_cast<std::size_t>(hash);
}
