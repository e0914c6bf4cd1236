/*
 * Streams for the arena and the tag arena. Each has its own set, yet the payload types are shared,
 * so a common handler can't tell from the type which arena a result belongs to.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

struct AreanResult;

namespace GameServer {

inline SessionStream<std::int32_t> OnFriendPvpStartAck;
// A stream of its own, because OnCheckArenaInfoAck carries a record and has no place for a number.
inline SessionStream<std::int32_t> OnCheckArenaInfoErrorAck;
inline SessionStream<std::int32_t> OnChangeArenaPartyInfoAck;
inline SessionStream<std::int32_t> OnChangeArenaPartyInfoErrorAck;
inline SessionStream<std::int32_t> OnJoinArenaAck;
inline SessionStream<std::int32_t> OnAreanRewardAck;
inline SessionStream<std::int32_t> OnChangeArenaMatchUserAck;
inline SessionStream<std::int32_t> OnTagAreanRewardAck;
inline SessionStream<std::int32_t> OnJoinTagArenaAck;
inline SessionStream<std::int32_t> OnChangeTagArenaMatchUserAck;
inline SessionStream<std::int32_t> OnChangeTagArenaDefensePartyAck;
inline SessionStream<std::int32_t> OnCheckTagArenaInfoErrorAck;
// The same split as above: the ranking itself comes as a list on OnGetRankInfoAck.
inline SessionStream<std::int32_t> OnGetRankInfoErrorAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnAreanTierRewardAck;
inline SessionStream<Ref<AreanResult>> OnPlayAreanRewardAck;
inline SessionStream<Ref<AreanResult>> OnPlayTagArenaRewardAck;
inline SessionStream<Ref<BRArenaInfo>> OnCheckArenaInfoAck;
inline SessionStream<Ref<BRArenaInfo>> OnCheckTagArenaInfoAck;
inline SessionStream<std::vector<Ref<BRContentsRanker>>> OnGetRankInfoAck;

} // namespace GameServer
