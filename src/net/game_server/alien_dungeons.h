/*
 * Alien dungeon streams, carrying a number, a record, or a pair of one dungeon and its list of
 * ranks.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

// Only declared here; a subscriber that reads its fields must include the full definition.
struct AlienDungeonResult;

namespace GameServer {

inline SessionStream<std::int32_t> OnCheckDetectMonsterAck;
inline SessionStream<std::int32_t> OnAlienDungeonRewardAck;
inline SessionStream<std::int64_t> OnAlienDungeonTotalInfoAck;
inline SessionStream<std::pair<Ref<BRAlienDungeonInfo>, std::vector<Ref<BRAlienDungeonPlayRank>>>> OnAlienDungeonOneInfoAck;
inline SessionStream<Ref<BRAlienDungeonInfo>> OnAlienDungeonAttackAck;
inline SessionStream<Ref<AlienDungeonResult>> OnAlienDungeonEndAck;

} // namespace GameServer
