// A player who signs in again asks for the room of his interrupted battle. A refusal leads him to the hub.
#include "sample/server/core/handler.h"
#include "sample/server/match/match_caller.h"

namespace Server {

namespace {

[[noreturn]] void RefuseForLackOfRoom(std::int32_t namedAccountID)
{
    MatchCaller(namedAccountID);
    LogPending("the match server's rooms");
    throw Refusal(NotAllowed);
}

} // namespace

MATCH_HANDLER(CheckPlayState, std::int32_t accountID, std::int64_t /*room*/)
{
    RefuseForLackOfRoom(accountID);
}

MATCH_HANDLER(CheckWorldRaidPlayState, std::int32_t accountID, std::int64_t /*room*/)
{
    RefuseForLackOfRoom(accountID);
}

} // namespace Server
