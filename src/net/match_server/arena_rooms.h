#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"
#include "net/transport/error_type.h"

namespace MatchServer {

inline SessionStream<std::int32_t> OnConnnectServer;           // an ErrorType
inline SessionStream<std::int32_t> OnJoinRoomAck;              // a BMError
inline SessionStream<std::int32_t> OnJoinRoomNot;              // always 0
inline SessionStream<std::int32_t> OnSelectBanTargetUnit01Ack; // a BMError
inline SessionStream<std::int64_t> OnSelectBanTargetUnit01Not; // the hero's uid
inline SessionStream<std::int32_t> OnSelectNotBanUnitAck;      // a BMError
inline SessionStream<std::int64_t> OnSelectNotBanUnitNot;      // the hero's uid
inline SessionStream<std::int32_t> OnSelectBanTargetUnit02Ack; // a BMError
inline SessionStream<std::int64_t> OnSelectBanTargetUnit02Not; // the hero's uid
inline SessionStream<std::int32_t> OnCompletePartyInfoAck;     // a BMError
inline SessionStream<Ref<BRArenaMatchUser>> OnCompletePartyInfoNot;
inline SessionStream<std::int32_t> OnStartWArenaNot;   // always 0
inline SessionStream<std::int32_t> OnEndWorldArenaAck; // always 0
inline SessionStream<std::int32_t> OnEndWorldArenaNot; // the host's account
inline SessionStream<Ref<BRPairInt2>> OnOfflineUserInfoNot;
inline SessionStream<std::int32_t> OnOnlineUserInfoNot; // the player's account
inline SessionStream<Ref<BRPlayGamePacket>> OnArenaSyncNot;
inline SessionStream<Ref<BRPlayGamePacket>> OnMultyReplaySyncNot; // the step at which a battle that has caught up goes on
inline SessionStream<std::int32_t> OnCheckPlayStateAck;           // a BMError

} // namespace MatchServer
