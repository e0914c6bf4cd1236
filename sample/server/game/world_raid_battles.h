#pragma once

#include <cstdint>

struct DungeonData;

// The battles of the world raid, alone and in a room of the match server, and their rewards.
namespace Server {

// In State(): pays the way in. The end of the raid is then paid once. The room is -1 for one who fights alone.
void EnterRaid(const DungeonData& dungeon, std::int64_t roomIndex);
// In State(): pays back the way into a room that has closed before its battle.
void RefundEntry(std::int64_t roomIndex);

} // namespace Server
