/*
 * Heart heater streams; the two for completed work carry lists of resources.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnJoinaHeartHeaterAck;
inline SessionStream<std::int32_t> OnSelectHeartHeaterAck;
inline SessionStream<std::int32_t> OnMoveHeartHeaterAck;
inline SessionStream<std::int32_t> OnHeartHeaterDungeonStartAck;
inline SessionStream<std::int32_t> OnHeartHeaterHealAllAck;
inline SessionStream<std::int32_t> OnSelectHeartHeaterChapterGradeAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnHeartHeaterDungeonEndAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnCompleteHeartHeaterChapterGradeAck;
// This number has 64 bits, unlike the others here, so a handler that takes std::int32_t could cut
// it short.
inline SessionStream<std::int64_t> OnHeartHeaterResurrectionAck;

} // namespace GameServer
