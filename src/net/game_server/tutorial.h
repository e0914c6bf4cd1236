/*
 * Tutorial streams for setting, saving, playing and skipping. All carry a 32-bit number, so one
 * handler type fits them.
 */
#pragma once

#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnTutorialRoguelikeSettingAck;
inline SessionStream<std::int32_t> OnTutorialSaveAck;
inline SessionStream<std::int32_t> OnTutorialDungeonEndAck;
inline SessionStream<std::int32_t> OnTutorialDungeonStartAck;
inline SessionStream<std::int32_t> OnTutorialSkipAck;

} // namespace GameServer
