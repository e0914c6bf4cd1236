/*
 * Awakening streams: opening a stat carries a number, the other two a unit record.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnAwakenStatOpenAck;
inline SessionStream<Ref<BRUnitInfo>> OnUnitAwakenRewardAck;
inline SessionStream<Ref<BRUnitInfo>> OnUnitRarenessUpgradeAck;

} // namespace GameServer
