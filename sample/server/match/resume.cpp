// A player who signs in again asks for the room of his interrupted battle. A refusal leads him to the hub.
#include "sample/server/core/handler.h"
#include "sample/server/match/arena_rooms.h"
#include "sample/server/match/match_caller.h"

namespace Server {

// He is away until he is readmitted, even if nobody has missed him: the other must know that he needs the battle anew.
MATCH_HANDLER(CheckPlayState, std::int32_t namedAccountID, std::int64_t roomIndex)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    const auto room = RequireArenaRoom(roomIndex, accountID);
    Require(room->stage == ArenaStage::Battle);

    ArenaSeat& seat = room->SeatOf(accountID);
    Reply(seat.team, room->OpponentOf(accountID).team);
    MarkAway(*room, accountID);
    seat.absentSeconds = 0;
    seat.isReturning = true;
    Readmit(*room, seat);
}

MATCH_HANDLER(CheckWorldRaidPlayState, std::int32_t accountID, std::int64_t /*room*/)
{
    MatchCaller(accountID);
    LogPending("the world raid's rooms");
    throw Refusal(NotAllowed);
}

} // namespace Server
