/*
 * Streams for commander changes. They all carry the same type, a commander record, so one handler
 * can be subscribed to each of them.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<Ref<BRCommanderInfo>> OnCommanderLvUp;
inline SessionStream<Ref<BRCommanderInfo>> OnCommanderTierUp;
inline SessionStream<Ref<BRCommanderInfo>> OnCommanderPassiveSkillLvUP;
inline SessionStream<Ref<BRCommanderInfo>> OnChangeCommanderBGMSkillSelectInfo;
inline SessionStream<Ref<BRCommanderInfo>> OnCommanderBgmLearn;
inline SessionStream<Ref<BRCommanderInfo>> OnCommanderBgmGradeUp;

} // namespace GameServer
