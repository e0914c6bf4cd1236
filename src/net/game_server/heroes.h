#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnUnitLevelUpAck;
inline SessionStream<std::int32_t> OnUnitTierUpAck;
inline SessionStream<std::int32_t> OnPieceDecomposition;
inline SessionStream<std::int32_t> OnCreatePremiumUnitAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnConvertPieceToUnitAck;
// The changed hero, or none. Growth with a stream of its own isn't told here.
inline SessionStream<Ref<BRUnitInfo>> OnUnitDetailUpdateObservable;
inline SessionStream<Ref<BRUnitInfo>> OnUnitSpecialSkillGradeUp;
inline SessionStream<Ref<BRUnitInfo>> OnUnitSpecialSkillLearn;
inline SessionStream<Ref<BRUnitInfo>> OnUnitGradeUpAckDelegate;
inline SessionStream<Ref<BRCheckServerInfo>> OnUnitDecomposition;

} // namespace GameServer
