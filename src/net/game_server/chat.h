#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnChatAck;
inline SessionStream<std::int32_t> OnJoinChatChannelAck;
inline SessionStream<std::int32_t> OnLeaveChatChannelAck;
inline SessionStream<std::int32_t> OnLeaveChatChannelUserNot;
inline SessionStream<std::int32_t> OnChangeChatChannelAck;
inline SessionStream<std::int32_t> OnUpdateChatChannelPosAck;
inline SessionStream<std::int32_t> OnNewChatAck;
inline SessionStream<std::int32_t> OnNewChangeChatChannelAck;
inline SessionStream<Ref<BRChatInfo>> OnChatNot;
inline SessionStream<Ref<BRChatInfo>> OnNewChatNot;
inline SessionStream<Ref<BRUserInfo>> OnJoinChatChannelUserNot;
inline SessionStream<Ref<BRChatChannelPos>> OnUpdateChatChannelPosNot;

} // namespace GameServer
