/*
 * Scene card streams for slots, manufacture and selling.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnSceneCardSlotOpenAck;
inline SessionStream<std::int32_t> OnSceneCardManufactureAck;
inline SessionStream<std::int32_t> OnSceneCardSlotRewardAck;
inline SessionStream<std::int32_t> OnSceneCardSlotImmediateCommitAck;
inline SessionStream<std::int32_t> OnSceneCardSellAck;
inline SessionStream<std::int32_t> OnSceneCardManufactureEventAck;
// Carries 64 bits, unlike the other streams here, so its handler must take a std::int64_t.
inline SessionStream<std::int64_t> OnSceneCardChangeLockAck;

} // namespace GameServer
