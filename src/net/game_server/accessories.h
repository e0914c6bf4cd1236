/*
 * Streams that tell of accessory replies. Being inline variables, they are one object each for the
 * whole program, however many sources include them.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnAccessoryStatChangeFixAck;
inline SessionStream<std::int32_t> OnAccessoryGachaAck;
inline SessionStream<std::int32_t> OnAccessorySellAck;
inline SessionStream<std::int64_t> OnAccessoryChangeLockAck;
inline SessionStream<Ref<BRAccessoryInfo>> OnAccessoryStatChangeAck;
inline SessionStream<Ref<BRAccessoryInfo>> OnAccessoryComposeAck;

} // namespace GameServer
