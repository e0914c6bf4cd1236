#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnAddUserDeviceAck;
inline SessionStream<std::int32_t> OnWithdrawUserDeviceAck;
inline SessionStream<Nothing> OnAccountSwitchDeclined; // the platform account has another player, and this one stays

} // namespace GameServer
