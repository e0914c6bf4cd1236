#pragma once

#include "net/session/reply_stream.h"
#include "net/transport/error_type.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnLogin;       // 0 once all six login replies are applied
inline SessionStream<ErrorType> OnConnnectServer; // how each connect came out

} // namespace GameServer
