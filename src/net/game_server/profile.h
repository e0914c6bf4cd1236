/*
 * Streams for user info and resource cheat replies, each carrying one number.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnUserInfoChangeAck;
inline SessionStream<std::int32_t> OnGetUserInfoAck;
inline SessionStream<std::int32_t> OnCheatGetResourceAck;

} // namespace GameServer
