#pragma once

#include "data/player/player_state.h"
#include "net/session/br_net_match_server.h"
#include "net/session/reply_binding.h"

// Each file includes its own calls.
namespace MatchServerC2S::Common {
}
namespace MatchServerS2C {
class Stub;
} // namespace MatchServerS2C
namespace MatchServer {
}

// What the handlers of the match session are written with. net/session/reply_binding.h has their shape.
namespace MatchReplies {

using namespace Replies;

using MatchServerS2C::Stub;
using namespace MatchServer;
namespace Receiver = MatchServerS2C;
namespace Requests = MatchServerC2S::Common;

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
