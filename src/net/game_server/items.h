/*
 * Streams for selling, opening and upgrading items.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnItemRefreshList;
inline SessionStream<std::int32_t> OnItemUpGradeError;
inline SessionStream<std::int32_t> OnCubeRewardAck;
inline SessionStream<std::int32_t> OnDecomItemRandomBoxAck;
inline SessionStream<std::int32_t> OnGetSelectBoxRewardAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnItemSell;
inline SessionStream<Ref<BRUnitInfo>> OnEquipExclusiveLookItemGradeUpAck;
// The payload is itself a stream: a subscriber must check for none, then subscribe to the inner
// stream to hear of the refresh.
inline SessionStream<std::optional<Stream<std::int32_t>>> OnItemUpGrade; // carries OnItemRefreshList, or none
inline SessionStream<bool> OnExclusiveLookItemGradeUpAck;

} // namespace GameServer
