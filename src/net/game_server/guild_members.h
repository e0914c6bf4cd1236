/*
 * Streams for finding, joining and running a guild. Eight carry a number, three a member record
 * and two a whole guild.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

namespace GameServer {

inline SessionStream<std::int32_t> OnRecomGuildAck;
inline SessionStream<std::int32_t> OnFindGuildInfoAck;
inline SessionStream<std::int32_t> OnChangeGuildMemberStateAck;
inline SessionStream<std::int32_t> OnChangeGuildInfoAck;
inline SessionStream<std::int32_t> OnInviteGuildMemberAck;
inline SessionStream<std::int32_t> OnGetInviteGuildInfoAck;
inline SessionStream<std::int32_t> OnChangeGuildMemberCommentAck;
inline SessionStream<std::int32_t> OnChangeGuildCommentAck;
inline SessionStream<Ref<BRGuildMember>> OnJoinGuildAck;
inline SessionStream<Ref<BRGuildMember>> OnChooseJoinGuildMemberAck;
inline SessionStream<Ref<BRGuildMember>> OnRejectJoinGuildMemberAck;
// The direct joins carry the guild itself, while OnJoinGuildAck carries a member record, so their
// handlers can't be exchanged.
inline SessionStream<Ref<BRGuild>> OnDirectJoinGuildAck;
inline SessionStream<Ref<BRGuild>> OnDirectJoinInviteGuildAck;

} // namespace GameServer
