/*
 * Guild raid streams. The end of a raid carries a list of resources and the sync the raid's
 * record; the others carry a number.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnOpenGuildRaidAck;
inline SessionStream<std::int32_t> OnReopenGuildRaidAck;
inline SessionStream<std::int32_t> OnCheckGuildRaidInfoAck;
inline SessionStream<std::int32_t> OnGetGuildRaidRewardAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnGuildRaidEndAck;
inline SessionStream<Ref<BRGuildRaid>> OnGuildRaidSyncInfoAck;

} // namespace GameServer
