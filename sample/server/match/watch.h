#pragma once

// How the rooms of both kinds look after their players.
namespace Server {

inline constexpr double WatchSeconds = 0.25; // between two looks
inline constexpr double AbsenceSeconds = 3;  // after which a player counts as away
inline constexpr double ReminderSeconds = 2; // who returns to a room or a battle has missed the notices

} // namespace Server
