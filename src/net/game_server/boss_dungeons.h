/*
 * Dungeon adventure streams for calculating, sending and rewarding, each carrying just one number.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnDungeonAdventureCalcAck;
inline SessionStream<std::int32_t> OnDungeonAdventureSendAck;
inline SessionStream<std::int32_t> OnDungeonAdventureRewardAck;

} // namespace GameServer
