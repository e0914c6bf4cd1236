#include "sample/server/core/handler.h"

namespace Server {

// The guild is no part of an account: it is for a share WHEN(Opened) to put a member's into the store.
HANDLER(GetGuildInfo)
{
    Require(State().GuildInfo->UID != -1);
    Reply(State().GuildInfo, State().GuildMember, Changes());
}

} // namespace Server
