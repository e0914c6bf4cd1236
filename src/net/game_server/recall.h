/*
 * Unit recall streams: one carries a number, the other the resource list.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnUnitRecallAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnUnitRecallRecvRewardListAck;

} // namespace GameServer
