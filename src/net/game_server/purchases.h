/*
 * Shop purchase streams; the list of resources and the error number travel on separate ones.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnBuyShopGoodsAck;
inline SessionStream<std::int32_t> OnOnBuyShopGoodsErrorCallback;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnOnBuyShopGoodsRewardCallback;

} // namespace GameServer
