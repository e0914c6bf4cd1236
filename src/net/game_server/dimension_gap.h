/*
 * Dimension gap streams. Starting and selecting a group carry a number, the other three a
 * BRCheckServerInfo record.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnDimensionGapStart;
inline SessionStream<std::int32_t> OnSelectDimensionGapGroupAck;
inline SessionStream<Ref<BRCheckServerInfo>> OnDimensionGapStageInit;
inline SessionStream<Ref<BRCheckServerInfo>> OnChangeDimensionGapPartyFlag;
inline SessionStream<Ref<BRCheckServerInfo>> OnGetDimensionGapScoreReward;

} // namespace GameServer
