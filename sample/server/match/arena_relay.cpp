// The battle of a world arena room: its steps are passed on unread, until both players have their result.
#include "sample/server/core/handler.h"
#include "sample/server/match/arena_rooms.h"
#include "sample/server/match/match_caller.h"
#include "server/calls/match/arena_rooms.h"
#include "server/notices.h"

namespace Server {

// Nothing is passed on from or to one who is away, nor from a link that has lost steps.
MATCH_HANDLER(ArenaSyncNot, std::int64_t roomIndex, Ref<BRPlayGamePacket> packet)
{
    const std::int32_t accountID = Caller()->accountID;
    const auto room = FindArenaRoom(roomIndex, accountID);
    if (!room || room->stage != ArenaStage::Battle || room->SeatOf(accountID).isAway || Caller()->mayHaveMissed)
        return TellInMatch(accountID).FailArenaSyncNot(NotAllowed);

    ArenaSeat& sender = room->SeatOf(accountID);
    sender.hasSpoken = true;
    sender.silentSeconds = 0;

    ArenaSeat& other = room->OpponentOf(accountID);
    if (other.isAway)
        return Readmit(*room, other);
    TellInMatch(other.accountID).ArenaSyncNot(packet);
    LeaveBehindIfStalled(*room, other);
}

// It is never refused: the room may have ended with its other player. Before the result it is a departure.
MATCH_HANDLER(EndWorldArena, std::int64_t roomIndex)
{
    Reply();
    const std::int32_t accountID = Caller()->accountID;
    const auto room = FindArenaRoom(roomIndex, accountID);
    if (!room)
        return;
    room->SeatOf(accountID).isDone = true;
    MarkAway(*room, accountID);
    if (room->OpponentOf(accountID).isDone)
        CloseArenaRoom(roomIndex);
}

} // namespace Server
