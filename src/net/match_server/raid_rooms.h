/*
 * Streams for what the match server tells about raid rooms, from listing and creating one to play
 * in it. Many steps have an Ack and a Not stream. Where both carry a record the type is the same,
 * so one handler can serve both.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace MatchServer {

inline SessionStream<std::int32_t> OnCheckWorldRaidPlayStateAck; // a BMError
inline SessionStream<Ref<BRPlayGamePacket>> OnRaidSyncNot;
// Lists hold the simple room record; the full BRWorldRaidRoom comes with creating a room and with
// the room streams below.
inline SessionStream<std::vector<Ref<BRSimpleWorldRaidRoom>>> OnGetWorldRaidRoomListAck;
inline SessionStream<Ref<BRWorldRaidRoom>> OnCreateWroldRaidRoomAck;
inline SessionStream<std::int32_t> OnJoinWorldRaidRoomAck; // always 0
// The room comes only here, as the Ack is a bare number; leaving and chatting are split the same
// way.
inline SessionStream<Ref<BRWorldRaidRoom>> OnJoinWorldRaidRoomNot;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidChangeUnitAck;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidChangeUnitNot;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidWaitRoomReadyAck;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidWaitRoomReadyNot;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidGameRoomReadyAck;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidGameRoomReadyNot;
// A kick carries the whole room, not one player's record as the unit, ready and slot changes do.
inline SessionStream<Ref<BRWorldRaidRoom>> OnWorldRaidUserKickAck;
inline SessionStream<Ref<BRWorldRaidRoom>> OnWorldRaidUserKickNot;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidSlotIndexChangeAck;
inline SessionStream<Ref<BRRoomUserInfo>> OnWorldRaidSlotIndexChangeNot;
inline SessionStream<Ref<BRWorldRaidRoom>> OnWorldRaidWaitRoomStartAck;
inline SessionStream<Ref<BRWorldRaidRoom>> OnWorldRaidWaitRoomStartNot;
inline SessionStream<std::int32_t> OnWorldRaidGameRoomStartAck; // a BMError
inline SessionStream<std::int32_t> OnWorldRaidGameRoomStartNot; // always 0
inline SessionStream<std::int32_t> OnLeaveWorldRaidRoomAck;     // always 0
inline SessionStream<Ref<BRWorldRaidRoom>> OnLeaveWorldRaidRoomNot;
inline SessionStream<std::int32_t> OnWorldRaidChatAck; // a BMError
inline SessionStream<Ref<BRChatInfo>> OnWorldRaidChatNot;
inline SessionStream<Ref<BRWorldRaidRoom>> OnWorldRaidRoomInfoNot;

} // namespace MatchServer
