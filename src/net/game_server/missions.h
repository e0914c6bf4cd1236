/*
 * Mission and achievement streams that carry a number; the rewards aren't in the payload.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnUpdateMissions;
inline SessionStream<std::int32_t> OnGetMissionRewardAck;
inline SessionStream<std::int32_t> OnGetAchievementRewardAck;

} // namespace GameServer
