#pragma once

#include <cstdint>

// How a battle ends: the values of `dungeonClear`, as they travel and as the servers are told.
namespace DungeonClear {

inline constexpr std::int32_t NextWave = -2;
inline constexpr std::int32_t Undecided = -1;
inline constexpr std::int32_t Lost = 0;
inline constexpr std::int32_t Won = 1;
inline constexpr std::int32_t GivenUp = 2;
inline constexpr std::int32_t Draw = 2;

} // namespace DungeonClear
