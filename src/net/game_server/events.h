/*
 * Streams for attendance, coupon, action event and advertising rewards.
 */
#pragma once

#include "net/session/reply_stream.h"

// The one payload here that isn't a plain number; reading it takes its full definition.
struct AdvertisingRewardResult;

namespace GameServer {

inline SessionStream<std::int32_t> OnAttendanceRewardAck;
inline SessionStream<std::int32_t> OnGetActionEventRewardAck;
inline SessionStream<std::int32_t> OnCouponRewardAck;
inline SessionStream<std::int32_t> OnGetAttendanceEventRewardAck;
inline SessionStream<std::int32_t> OnAttendanceEvent2RewardAck;
inline SessionStream<std::int32_t> OnAdvertisingCheck;
inline SessionStream<Ref<AdvertisingRewardResult>> OnGetAdvertisingReward;

} // namespace GameServer
