/*
 * Guild info streams that carry a number, never the guild's record.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGetGuildInfoAck;
inline SessionStream<std::int32_t> OnGetGuildInfoAckError;
inline SessionStream<std::int32_t> OnGuildInfoUpdateNot;

} // namespace GameServer
