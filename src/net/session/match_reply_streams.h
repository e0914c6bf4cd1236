#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

// What the match session tells of the server's replies. Only those that carry a BMError also publish on a refusal.
struct MatchReplyStreams {
    ReplyStream<std::int32_t> OnConnnectServer; // an ErrorType

    // World arena: the ban and pick
    ReplyStream<std::int32_t> OnJoinRoomAck;              // a BMError
    ReplyStream<std::int32_t> OnJoinRoomNot;              // always 0
    ReplyStream<std::int32_t> OnSelectBanTargetUnit01Ack; // a BMError
    ReplyStream<std::int64_t> OnSelectBanTargetUnit01Not; // the hero's uid
    ReplyStream<std::int32_t> OnSelectNotBanUnitAck;      // a BMError
    ReplyStream<std::int64_t> OnSelectNotBanUnitNot;      // the hero's uid
    ReplyStream<std::int32_t> OnSelectBanTargetUnit02Ack; // a BMError
    ReplyStream<std::int64_t> OnSelectBanTargetUnit02Not; // the hero's uid
    ReplyStream<std::int32_t> OnCompletePartyInfoAck;     // a BMError
    ReplyStream<Ref<BRArenaMatchUser>> OnCompletePartyInfoNot;
    ReplyStream<std::int32_t> OnStartWArenaNot;   // always 0
    ReplyStream<std::int32_t> OnEndWorldArenaAck; // always 0
    ReplyStream<std::int32_t> OnEndWorldArenaNot; // the host's account

    // The relay of a live battle
    ReplyStream<Ref<BRPairInt2>> OnOfflineUserInfoNot;
    ReplyStream<std::int32_t> OnOnlineUserInfoNot; // the player's account
    ReplyStream<Ref<BRPlayGamePacket>> OnArenaSyncNot;
    ReplyStream<Ref<BRPlayGamePacket>> OnMultyReplaySyncNot; // the step at which a battle that has caught up goes on
    ReplyStream<std::int32_t> OnCheckPlayStateAck;           // a BMError
    ReplyStream<std::int32_t> OnCheckWorldRaidPlayStateAck;  // a BMError
    ReplyStream<Ref<BRPlayGamePacket>> OnRaidSyncNot;

    // World raid rooms
    ReplyStream<std::vector<Ref<BRSimpleWorldRaidRoom>>> OnGetWorldRaidRoomListAck;
    ReplyStream<Ref<BRWorldRaidRoom>> OnCreateWroldRaidRoomAck;
    ReplyStream<std::int32_t> OnJoinWorldRaidRoomAck; // always 0
    ReplyStream<Ref<BRWorldRaidRoom>> OnJoinWorldRaidRoomNot;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidChangeUnitAck;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidChangeUnitNot;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidWaitRoomReadyAck;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidWaitRoomReadyNot;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidGameRoomReadyAck;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidGameRoomReadyNot;
    ReplyStream<Ref<BRWorldRaidRoom>> OnWorldRaidUserKickAck;
    ReplyStream<Ref<BRWorldRaidRoom>> OnWorldRaidUserKickNot;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidSlotIndexChangeAck;
    ReplyStream<Ref<BRRoomUserInfo>> OnWorldRaidSlotIndexChangeNot;
    ReplyStream<Ref<BRWorldRaidRoom>> OnWorldRaidWaitRoomStartAck;
    ReplyStream<Ref<BRWorldRaidRoom>> OnWorldRaidWaitRoomStartNot;
    ReplyStream<std::int32_t> OnWorldRaidGameRoomStartAck; // a BMError
    ReplyStream<std::int32_t> OnWorldRaidGameRoomStartNot; // always 0
    ReplyStream<std::int32_t> OnLeaveWorldRaidRoomAck;     // always 0
    ReplyStream<Ref<BRWorldRaidRoom>> OnLeaveWorldRaidRoomNot;
    ReplyStream<std::int32_t> OnWorldRaidChatAck; // a BMError
    ReplyStream<Ref<BRChatInfo>> OnWorldRaidChatNot;
    ReplyStream<Ref<BRWorldRaidRoom>> OnWorldRaidRoomInfoNot;
};
