/*
 * World arena streams, from the join check through matching and team selection to the end of the
 * battle.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

struct AreanResult;

namespace GameServer {

inline SessionStream<std::int32_t> OnCheckJoinWorldArenaAck;
inline SessionStream<std::int32_t> OnStartMatchWorldArenaAck;
inline SessionStream<std::int32_t> OnCancelWorldArenaAck;
inline SessionStream<std::int32_t> OnEndWorldArenaTeamSelectAck;
inline SessionStream<std::int32_t> OnGameStartWorldArenaAck;
inline SessionStream<std::int32_t> OnStartAIMatchWorldArenaNot;
inline SessionStream<std::int32_t> OnWorldArenaLoadCompleteAck;
// Has 64 bits, while OnStartMatchWorldArenaAck has 32.
inline SessionStream<std::int64_t> OnStartMatchWorldArenaNot;
// The end has two streams with the same result type, so one handler can serve both.
inline SessionStream<Ref<AreanResult>> OnEndWorldArenaAck;
inline SessionStream<Ref<AreanResult>> OnEndWorldArenaNot;
inline SessionStream<Ref<BRArenaInfo>> OnJoinWorldArenaAck;

} // namespace GameServer
