/*
 * Training and ordeal tower reward streams; each carries a number and no resource list.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnGetTrainingTowerCheckPointReward;
inline SessionStream<std::int32_t> OnGetOrdealTowerWaitRewardAck;
inline SessionStream<std::int32_t> OnGetOrdealTowerClearRewardAck;

} // namespace GameServer
