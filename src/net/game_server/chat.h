/*
 * Chat streams: those ending in Ack carry a number, those ending in Not a chat record.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnChatAck;
inline SessionStream<std::int32_t> OnNewChatAck;
inline SessionStream<std::int32_t> OnNewChangeChatChannelAck;
inline SessionStream<Ref<BRChatInfo>> OnChatNot;
inline SessionStream<Ref<BRChatInfo>> OnNewChatNot;

} // namespace GameServer
