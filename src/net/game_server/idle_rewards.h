/*
 * Streams for dungeon auto play.
 */
#pragma once

#include "base/records/fwd.h"
#include "base/type3_key.h"
#include "engine/core/ordered_map.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGetDungeonAutoPlayFastRewardAck;
inline SessionStream<Ref<BRDungeonAutoPlayInfo>> OnDungeonSceneJoinAsObservable;
// Carries the rewards as a map by Type3Key, not as the plain list that other reward streams use.
inline SessionStream<OrderedMap<Type3Key, Ref<BRResourceInfo>>> OnDungeonAutoPlayRewardMainAsObservable;

} // namespace GameServer
