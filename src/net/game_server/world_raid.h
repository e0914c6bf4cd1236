/*
 * World raid streams for starting, inviting and ending.
 */
#pragma once

#include "base/records/fwd.h"
#include "net/session/reply_stream.h"

struct WorldRaidInviteInfo;

namespace GameServer {

inline SessionStream<std::int32_t> OnWorldRaidGameStartAck;
inline SessionStream<std::int32_t> OnInviteFriendWorldRaidAck;
inline SessionStream<std::int32_t> OnInviteGuildMemberWorldRaidAck;
inline SessionStream<std::vector<Ref<BRResourceInfo>>> OnWorldRaidDungeonEnd;
// Friend and guild invitations arrive on separate streams but with the same type, so one handler
// can show both.
inline SessionStream<Ref<WorldRaidInviteInfo>> OnInviteFriendWorldRaidNot;
inline SessionStream<Ref<WorldRaidInviteInfo>> OnInviteGuildMemberWorldRaidNot;

} // namespace GameServer
