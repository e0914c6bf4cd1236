#pragma once

#include <cstdint>

inline constexpr std::uint64_t Mebibyte = 1 << 20;

// Sizes as the player is told them.
constexpr float ToMebibytes(std::uint64_t bytes)
{
    return static_cast<float>(bytes) / Mebibyte;
}

// How much of a download is done, from 0 to 1. An empty one is done.
constexpr float ShareDone(std::uint64_t current, std::uint64_t total)
{
    return current >= total ? 1 : static_cast<float>(current) / static_cast<float>(total);
}
