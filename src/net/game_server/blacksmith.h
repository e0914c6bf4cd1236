/*
 * Artifact streams. One carries Nothing, so its arrival is the whole message and a subscriber must
 * get any new state elsewhere.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnArtifactSellAck;
inline SessionStream<std::int32_t> OnCreateUniqueArtifactAck;
inline SessionStream<std::int32_t> OnArtifactOptionEnhanceAck;
inline SessionStream<std::int64_t> OnArtifactChangeLockAck;
inline SessionStream<Nothing> OnBossArtifactManufactureAck;
inline SessionStream<Ref<BRArtifactInfo>> OnArtifactLvUp;

} // namespace GameServer
