/*
 * Guild hall streams for donations, the guild shop and shared resources.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGuildDonationAck;
inline SessionStream<Nothing> OnBuyGuildShopGoodsAck;
inline SessionStream<Nothing> OnLevelUpGuildShopAck;
inline SessionStream<Nothing> OnGetGuildShopInfoAck;
inline SessionStream<Ref<BRGuildResourceRequestInfo>> OnRequestGuildResourceAck;
inline SessionStream<Ref<BRGuildResourceRequestInfo>> OnSupportGuildResourceAck;
// Both lists come in one event, requests first and supports second, so a subscriber can't see one
// without the other.
inline SessionStream<std::pair<std::vector<Ref<BRGuildResourceRequestInfo>>, std::vector<Ref<BRGuildResourceSupportInfo>>>>
    OnGetGuildResourceRequestListAck;

} // namespace GameServer
