/*
 * Two hero pass event streams, each carrying one 32-bit number.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnHeroPassEventPointRewardAck;
inline SessionStream<std::int32_t> OnHeroPassEventCompleteMissionUseTicketAck;

} // namespace GameServer
