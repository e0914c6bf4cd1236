/*
 * Request streams. Collecting a reward has two: the resources come on OnGetRequestReward, a number
 * on OnGetRequestRewardErrorCallback, as the list has no place for one.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGetRequest;
inline SessionStream<std::int32_t> OnGetRequestRewardErrorCallback;
inline SessionStream<std::int32_t> OnRenewRequest;
inline SessionStream<std::int32_t> OnRequestStart;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnGetRequestReward;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnRequestInstantComplete;

} // namespace GameServer
