#pragma once

#include "data/player/player_state.h"
#include "net/protocol/match_server_c2s_common.h"
#include "net/protocol/match_server_s2c_stub.h"
#include "net/session/br_net_match_server.h"
#include "net/session/reply_binding.h"

// What the handlers of the match session are written with. net/session/reply_binding.h has their shape.
namespace MatchReplies {

using namespace Replies;

using Stub = MatchServerS2C::Stub;
using Requests = MatchServerC2S::Common;

inline BRNetMatchServer& Session()
{
    return BRNetMatchServer::Instance();
}

inline WorldArenaInfo& Arena()
{
    return *BMUserInfo::State().worldArenaInfo;
}

inline WorldRaidInfo& Raid()
{
    return *BMUserInfo::State().worldRaidInfo;
}

} // namespace MatchReplies
