/*
 * Keeps the open rooms of the world arena in memory and watches who is still there. OpenArenaRoom
 * stores a room and starts a timer, which checks both seats and sets itself again until the room
 * is deserted or closed. MarkAway and Readmit take a player out and let him in again, and see to
 * it that the host is one who is there. The relay of the battle's steps uses the same seats
 * between two watches: it sets back the silence that the watch adds up.
 */
#include "sample/server/match/arena_rooms.h"

#include "sample/server/core/handler.h"
#include "sample/server/core/timers.h"
#include "sample/server/match/watch.h"
#include "server/notices.h"

namespace Server {

namespace {

// For one who has never joined. Once he has, the shorter AbsenceSeconds counts.
constexpr double JoinSeconds = 8;
constexpr double LatenessSeconds = 40;    // a client chooses by itself long before
constexpr double EmptyBattleSeconds = 90; // so long may a player come back to a battle that both have left

struct ArenaRooms {
    OrderedMap<std::int64_t, Ref<ArenaRoom>> byIndex;
};

auto& Rooms()
{
    return Live<ArenaRooms>().byIndex;
}

bool IsPresent(const ArenaSeat& seat)
{
    const auto visitor = VisitorOf(seat.accountID, Service::Match);
    return seat.hasJoined && !seat.isDone && visitor && !visitor->isAway;
}

std::size_t StepsDone(const ArenaSeat& seat)
{
    // The line-up counts as one more step after the choices, so a seat goes from 0 to 4.
    return seat.choices.size() + (seat.team->vceUnitPartyInfo.empty() ? 0 : 1);
}

// A link that has resumed has lost the steps that were under way. Its client must come back by a new one.
void DismissIfOutOfStep(const ArenaRoom& room, const ArenaSeat& seat)
{
    const auto visitor = VisitorOf(seat.accountID, Service::Match);
    // The order of the tests matters: the mark is taken down at any stage, but the link is
    // dismissed only in a battle. One who has his result keeps both.
    if (visitor && !seat.isDone && std::exchange(visitor->mayHaveMissed, false) && room.stage == ArenaStage::Battle)
        visitor->SignOut();
}

void WatchBattleSeat(ArenaRoom& room, ArenaSeat& seat)
{
    seat.silentSeconds += WatchSeconds;
    // Tried again at each watch, because what a returning player waits for, the other's next step
    // or his stalling, may have come since.
    Readmit(room, seat);
    const ArenaSeat& other = room.OpponentOf(seat.accountID);
    // True at one watch in each reminder period. If a watch took 1 second and a period 5, it would
    // be at 5, 10 and 15 seconds of silence.
    if (seat.isAway && !other.isAway && !room.isDecided && std::fmod(seat.silentSeconds, ReminderSeconds) < WatchSeconds)
        TellInMatch(other.accountID).OfflineUserInfoNot(seat.accountID);
}

void WatchSeat(ArenaRoom& room, ArenaSeat& seat)
{
    DismissIfOutOfStep(room, seat);
    // Only the one who is behind is late. With 3 steps against 2 the second player's time runs;
    // once he draws level, it starts from 0 again.
    const bool isAwaited = StepsDone(seat) < StepsDone(room.OpponentOf(seat.accountID));
    seat.lateSeconds = isAwaited ? seat.lateSeconds + WatchSeconds : 0;
    seat.absentSeconds = IsPresent(seat) ? 0 : seat.absentSeconds + WatchSeconds;

    // This holds at each further watch too, but MarkAway tells the other only the first time.
    if (seat.absentSeconds >= (seat.hasJoined ? AbsenceSeconds : JoinSeconds) || seat.lateSeconds >= LatenessSeconds)
        MarkAway(room, seat.accountID);
    if (room.stage == ArenaStage::Battle)
        WatchBattleSeat(room, seat);
}

bool IsDeserted(const ArenaRoom& room)
{
    return std::ranges::all_of(room.seats, [&](const ArenaSeat& seat) {
        // Before the battle, being away is final, so two such seats end the room. In a battle both
        // may still return, so their absence must last longer.
        return room.stage == ArenaStage::Battle ? seat.absentSeconds >= EmptyBattleSeconds : seat.isAway;
    });
}

void Watch(std::int64_t index)
{
    const auto room = Rooms().Get(index);
    if (!room)
        return;
    for (ArenaSeat& seat : room->seats)
        WatchSeat(*room, seat);
    if (!IsDeserted(*room))
        return After(WatchSeconds, [index] { Watch(index); });

    // A link that comes back learns that there is nothing to wait for.
    for (const ArenaSeat& seat : room->seats)
        if (const auto visitor = VisitorOf(seat.accountID, Service::Match); visitor && visitor->isAway)
            TellInMatch(seat.accountID).EndWorldArenaNot(room->hostAccountID);
    CloseArenaRoom(index);
}

} // namespace

bool ArenaRoom::MayReport(std::int32_t accountID)
{
    const bool isForfeited = stage == ArenaStage::Choosing && OpponentOf(accountID).isAway && !SeatOf(accountID).isAway;
    // While choosing, the host may report only a win over one who has left. While the players
    // gather, nobody may.
    if (stage != ArenaStage::Battle)
        return accountID == hostAccountID && isForfeited;
    // A guest may report as well if the host has stalled, or the result would hang on a client
    // that no longer sends.
    return accountID == hostAccountID || (!SeatOf(accountID).isAway && OpponentOf(accountID).HasStalled());
}

Ref<ArenaRoom> OpenArenaRoom(Ref<BRArenaMatchUser> host, Ref<BRArenaMatchUser> guest)
{
    const auto room = Ref<ArenaRoom>::Of({
        .index = NewUid(),
        .hostAccountID = host->brArenaInfo->iAccountID,
        .seats = {{{host->brArenaInfo->iAccountID, host}, {guest->brArenaInfo->iAccountID, guest}}},
    });
    Rooms().Set(room->index, room);
    // The timer holds the index and not the room. If the room is closed meanwhile, Watch finds
    // nothing and doesn't set itself again.
    After(WatchSeconds, [index = room->index] { Watch(index); });
    return room;
}

void CloseArenaRoom(std::int64_t index)
{
    Rooms().Remove(index);
}

Ref<ArenaRoom> FindArenaRoom(std::int64_t index, std::int32_t accountID)
{
    const auto room = Rooms().Get(index);
    // SeatOf answers the second seat for an account it doesn't know, so the seat's own account
    // must be compared.
    return room && room->SeatOf(accountID).accountID == accountID ? room : nullptr;
}

Ref<ArenaRoom> RequireArenaRoom(std::int64_t index, std::int32_t accountID)
{
    return Require(FindArenaRoom(index, accountID), MatchIsOver);
}

void MarkAway(ArenaRoom& room, std::int32_t accountID)
{
    const ArenaSeat& other = room.OpponentOf(accountID);
    room.SeatOf(accountID).isReturning = false;
    // The mark is set in any case. If the other is away already, nobody is left to be told or made
    // host, so the last to leave remains host.
    if (std::exchange(room.SeatOf(accountID).isAway, true) || other.isAway)
        return;
    room.hostAccountID = other.accountID;
    if (!room.isDecided)
        TellInMatch(other.accountID).OfflineUserInfoNot(accountID);
}

void LeaveBehindIfStalled(ArenaRoom& room, ArenaSeat& seat)
{
    if (seat.isAway || !seat.HasStalled())
        return;
    MarkAway(room, seat.accountID);
    if (const auto link = VisitorOf(seat.accountID, Service::Match))
        link->SignOut();
}

void Readmit(ArenaRoom& room, ArenaSeat& seat)
{
    ArenaSeat& other = room.OpponentOf(seat.accountID);
    if (!seat.isReturning || room.isDecided)
        return;
    LeaveBehindIfStalled(room, other); // he may never open the battle
    // The other can hand the battle over only if he has sent a step since he opened it. If he is
    // away, there is nobody to wait for.
    if (!other.isAway && !other.hasSpoken)
        return;
    seat.isReturning = seat.isAway = seat.hasSpoken = false;
    // Without this he would count as stalled at once, from the silence of his absence.
    seat.silentSeconds = 0;
    if (other.isAway)
        room.hostAccountID = seat.accountID;
    else
        TellInMatch(other.accountID).OnlineUserInfoNot(seat.accountID);
}

} // namespace Server
