/*
 * A single stream for the server info check, carrying a number.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnCheckServerinfo;

} // namespace GameServer
