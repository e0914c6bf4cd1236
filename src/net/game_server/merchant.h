/*
 * Packman and ordeal tower shop streams. Only buying Packman goods carries a record, that of the
 * goods; the rest carry a number.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnResetPackmanAck;
inline SessionStream<std::int32_t> OnLevelUpPackmanAck;
inline SessionStream<std::int32_t> OnGetPackmanInfoAck;
inline SessionStream<std::int32_t> OnGetPackmanNowInfoAck;
inline SessionStream<std::int32_t> OnBuyOrdealTowerShopGoodsAck;
inline SessionStream<Ref<BRPackmanGoods>> OnBuyPackmanGoodsAck;

} // namespace GameServer
