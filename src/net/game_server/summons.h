/*
 * Streams for the gacha kinds: dimension, event, select and relay. Most carry one number.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnDimensionGachaInstantSummonAck;
inline SessionStream<std::int32_t> OnJoinDimensionGachaAck;
inline SessionStream<std::int32_t> OnGachaEventActionAck;
inline SessionStream<std::int32_t> OnGachaEventAddPointTicketChangeAck;
inline SessionStream<std::int32_t> OnGachaEventFreeTicketRecvAck;
inline SessionStream<std::int32_t> OnGachaEventInitAck;
inline SessionStream<std::int32_t> OnSelectGachaInstantSummonAck;
inline SessionStream<std::int32_t> OnSelectGachaRewardAck;
// A list of plain numbers, not of records, so it can't share a handler with the resource lists
// below.
inline SessionStream<std::vector<std::int32_t>> OnGachaRelayPointTypeSelectListAck; // the heroes to choose from
inline SessionStream<std::int32_t> OnGachaRelayPointTypeChoiceUnitAck;
inline SessionStream<std::int32_t> OnSelectGachaChoiceCubeSummonHeroAck;
// Buying and shortening the wait carry the same type, so one handler can take the resources from
// both.
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnBuyDimensionGachaAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnDimensionGachaReduceMinuteAck;

} // namespace GameServer
