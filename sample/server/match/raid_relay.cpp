// The battle of a world raid's room: its steps are passed on unread, until every player has left it.
#include "sample/server/core/handler.h"
#include "sample/server/match/match_caller.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/match/raid_rooms.h"
#include "server/notices.h"

namespace Server {

namespace {

using Packet = Ref<BRPlayGamePacket>;

// Nothing is passed on from or to one who is away, nor from a link that has lost steps. Answers whether it was passed on.
bool PassOn(std::int64_t roomIndex, const Packet& packet, void (MatchCalls::Notices::*notice)(const Packet&))
{
    const std::int32_t accountID = Caller()->accountID;
    const auto room = FindRaidRoom(roomIndex, accountID);
    if (!room || room->stage != RaidStage::Battle || room->SeatOf(accountID)->isAway || Caller()->mayHaveMissed)
        return false;

    const auto sender = room->SeatOf(accountID);
    sender->hasSpoken = true;
    sender->silentSeconds = 0;
    for (const auto& other : room->PlayersBut(accountID)) {
        if (other->isAway) {
            Readmit(*room, *other);
            continue;
        }
        (TellInMatch(other->AccountID()).*notice)(packet);
        LeaveBehindIfStalled(*room, *other);
    }
    return true;
}

} // namespace

MATCH_HANDLER(WorldRaidSyncNot, std::int64_t roomIndex, Packet packet)
{
    if (!PassOn(roomIndex, packet, &MatchCalls::Notices::WorldRaidSyncNot))
        TellInMatch(Caller()->accountID).WorldRaidFailArenaSyncNot(NotAllowed);
}

// What the battle can do without.
MATCH_HANDLER(WorldRaidNotCheckOfflineSyncNot, std::int64_t roomIndex, Packet packet)
{
    PassOn(roomIndex, packet, &MatchCalls::Notices::WorldRaidNotCheckOfflineSyncNot);
}

// It is never refused: the room may have ended with its other player.
MATCH_HANDLER(EndWorldRaid, std::int32_t accountID, std::int64_t roomIndex)
{
    accountID = MatchCaller(accountID);
    Reply();
    if (const auto room = FindRaidRoom(roomIndex, accountID))
        LeaveRaidRoom(room, accountID);
}

} // namespace Server
