#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnDungeonStart; // for the modes against monsters that have no stream of their own
inline SessionStream<std::int32_t> OnChangePartyAck;
inline SessionStream<std::int32_t> OnEventDungeonStartAck;
inline SessionStream<std::int32_t> OnGetDungeonStarRewardAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnDungeonEnd;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnEventDungeonEndAck;

} // namespace GameServer
