/*
 * Friend and post streams. A single post's reward carries that post's record, rewards by type a
 * list of them.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnUpdateFriends;
inline SessionStream<std::int32_t> OnDelPostAck;
inline SessionStream<std::int32_t> OnDelFriendNot;
inline SessionStream<std::int32_t> OnDelFriendAck;
inline SessionStream<Ref<BRPostInfo>> OnGetPostRewardAck;
inline SessionStream<std::vector<Ref<BRPostInfo>>> OnGetPostRewardTypeAck;

} // namespace GameServer
