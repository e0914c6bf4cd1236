/*
 * Holds the live world raid rooms by index and keeps their seats, host and presence in step. A
 * room opens empty, gets its host and its timer with the first player, and is then looked at every
 * WatchSeconds until it is closed. The seats carry what the server counts, info.vecUser what the
 * clients see, and both share the same user entries. A player who is marked away comes back
 * through Welcome, which in a battle is reached by way of Readmit, once the battle is seen to run.
 */
#include "sample/server/match/raid_rooms.h"

#include "base/enums/battle/multy_play_state.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "base/records/account/br_play_state.h"
#include "data/player/battles/world_raid.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/timers.h"
#include "sample/server/game/world_raid_battles.h"
#include "sample/server/match/watch.h"
#include "server/notices.h"

namespace Server {

namespace {

constexpr double KeptPlaceSeconds = 15;  // in the wait room
constexpr double DesertedSeconds = 90;   // so long may a player come back to a room that all have left
constexpr double NeighbourSeconds = 30;  // after which a neighbour takes a free seat
constexpr double InvitationSeconds = 25; // for longer than an invitation is on show

struct RaidRoomList {
    OrderedMap<std::int64_t, Ref<RaidRoom>> byIndex;
};

auto& Rooms()
{
    return Live<RaidRoomList>().byIndex;
}

// A copy, for it outlives the request.
Ref<BRRoomUserInfo> EntryOf(std::int32_t accountID)
{
    return As(accountID, [accountID] {
        const auto card = OwnCard();
        return DeepCopy(Ref<BRRoomUserInfo>::Of({
            .AccountID = accountID,
            .Nickname = card->NickName,
            .Exp = card->Exp,
            .RepresentProfile = card->RepresentProfile,
            .GuildID = State().GuildInfo->UID,
            .GuildName = State().GuildInfo->Name,
            .vecAwakenStat = State().vecAwakenStat.Values(),
            .SkinID = card->SkinID,
        }));
    });
}

// Neighbours leave the first ones, which have more blocks, to the players.
std::int32_t FreePlace(const RaidRoom& room, bool isForNeighbour)
{
    // In a room for three with place 0 taken, a player gets 1 and a neighbour 2. The walk has no
    // end of its own, so the room must have a free place.
    std::int32_t place = isForNeighbour ? room.info->MaxUser - 1 : 0;
    while (FindBy(room.info->vecUser, &BRRoomUserInfo::SlotIndex, place))
        place += isForNeighbour ? -1 : 1;
    return place;
}

Ref<RaidSeat> AddSeat(RaidRoom& room, std::int32_t accountID)
{
    const auto seat = Ref<RaidSeat>::Of({.user = EntryOf(accountID), .isNeighbour = IsNeighbour(accountID)});
    // The place is sought before the entry is in vecUser, or FreePlace would look at the
    // newcomer's own unset place as well.
    TakePlace(*seat->user, FreePlace(room, seat->isNeighbour));
    seat->user->WaitRoomReady = seat->user->GameRoomReady = seat->isNeighbour;
    room.seats.push_back(seat);
    room.info->vecUser.push_back(seat->user);
    room.lonelySeconds = 0;
    for (const auto& other : room.PlayersBut(accountID))
        TellInMatch(other->AccountID()).JoinWorldRaidRoomNot(room.info);
    return seat;
}

// One who has left for good counts as absent even while his connection stands, so that a room is
// not kept open for him.
bool IsPresent(const RaidSeat& seat)
{
    const auto visitor = VisitorOf(seat.AccountID(), Service::Match);
    return visitor && !visitor->isAway && !seat.isDone;
}

void InviteAnyNeighbour(const Ref<RaidRoom>& room)
{
    const auto isFree = [&room](std::int32_t id) { return !RaidRoomOf(id) && std::ranges::count(room->removed, id) == 0; };
    auto ids = NeighbourIDs();
    std::erase_if(ids, std::not_fn(isFree));
    if (!ids.empty())
        SeatNeighbour(room, Draw(ids));
}

// A private room waits for those who are invited.
void WatchFreeSeat(const Ref<RaidRoom>& room)
{
    if (room->stage != RaidStage::WaitRoom || room->IsFull() || room->info->RoomOpenType != ToInt(WorldRaidOpenType::Public))
        return;
    // AddSeat sets the count back to 0. If no neighbour is free it stays past 30, and each later
    // watch tries again.
    room->lonelySeconds += WatchSeconds;
    if (room->lonelySeconds >= NeighbourSeconds)
        InviteAnyNeighbour(room);
}

// A link that has resumed may have lost a change of the room. One that has lost steps of a battle must come back by a new one.
void WatchResumedLink(const RaidRoom& room, RaidSeat& seat)
{
    const auto visitor = VisitorOf(seat.AccountID(), Service::Match);
    if (!visitor || seat.isDone || !std::exchange(visitor->mayHaveMissed, false))
        return;
    if (room.stage == RaidStage::Battle)
        return visitor->SignOut();
    // Comes before the room is sent, so that its info shows him online.
    if (!visitor->isAway)
        Welcome(room, seat);
    auto player = TellInMatch(seat.AccountID());
    if (room.stage == RaidStage::WaitRoom)
        return player.JoinWorldRaidRoomNot(room.info);
    player.WorldRaidWaitRoomStartNot(room.info); // in case he is still in the wait room
    player.WorldRaidRoomInfoNot(room.info);
}

void Remind(const RaidRoom& room, const RaidSeat& absent)
{
    const auto host = FindFirst(room.info->vecUser, &BRRoomUserInfo::IsHost);
    for (const auto& other : room.PlayersBut(absent.AccountID()))
        if (!other->isAway)
            TellInMatch(other->AccountID()).WorldRaidOfflineUserInfoNot(absent.AccountID(), host ? host->AccountID : -1);
}

// When his link comes back, he learns that he is out.
void GiveUpPlace(const Ref<RaidRoom>& room, std::int32_t accountID)
{
    LeaveRaidRoom(room, accountID);
    TellInMatch(accountID).WorldRaidUserKickNot(room->info);
}

void WatchPlayer(const Ref<RaidRoom>& room, const Ref<RaidSeat>& seat)
{
    WatchResumedLink(*room, *seat);
    seat->absentSeconds = IsPresent(*seat) ? 0 : seat->absentSeconds + WatchSeconds;
    seat->silentSeconds += WatchSeconds;
    if (seat->absentSeconds >= AbsenceSeconds)
        MarkAway(*room, *seat);

    // In a battle a link alone does not bring him back; Readmit decides. Before the battle he is
    // welcome as soon as he is there, and only the wait room gives up his place, after 15 seconds.
    if (room->stage == RaidStage::Battle)
        Readmit(*room, *seat);
    else if (seat->absentSeconds == 0)
        Welcome(*room, *seat);
    else if (room->stage == RaidStage::WaitRoom && seat->absentSeconds >= KeptPlaceSeconds)
        return GiveUpPlace(room, seat->AccountID());

    // True once in each ReminderSeconds: were that 10 and the watch 1, it would hold at 10, 20 and
    // 30 and not between.
    if (seat->isAway && !room->isDecided && std::fmod(seat->silentSeconds, ReminderSeconds) < WatchSeconds)
        Remind(*room, *seat);
}

void Watch(std::int64_t index)
{
    // The timer carries the index, not the room, so a room that was closed meanwhile is not found
    // and its watch ends here.
    const auto room = Rooms().Get(index);
    if (!room)
        return;
    // Nobody is no player's account, so this yields them all. It is a copy, which stays whole when
    // WatchPlayer takes a seat away.
    for (const auto& seat : room->PlayersBut(Visitor::Nobody))
        WatchPlayer(room, seat);
    WatchFreeSeat(room);

    // Read anew, as places may have been given up above. For an empty list all_of is true, so a
    // room without players is not watched any longer.
    const auto players = room->PlayersBut(Visitor::Nobody);
    if (!std::ranges::all_of(players, [](const auto& seat) { return seat->absentSeconds >= DesertedSeconds; }))
        return After(WatchSeconds, [index] { Watch(index); });
    if (room->stage == RaidStage::GameRoom)
        for (const auto& seat : players)
            As(seat->AccountID(), [index] { RefundEntry(index); });
    CloseRaidRoom(*room);
}

} // namespace

Ref<RaidSeat> RaidRoom::SeatOf(std::int32_t accountID) const
{
    return FindBy(seats, &RaidSeat::AccountID, accountID);
}

bool RaidRoom::IsHost(std::int32_t accountID) const
{
    const auto seat = SeatOf(accountID);
    return seat && seat->user->IsHost;
}

bool RaidRoom::IsFull() const
{
    return CountOf(seats) >= info->MaxUser;
}

// Leaves out neighbours, but not players who are away or done; a caller who minds must ask the
// seat.
std::vector<Ref<RaidSeat>> RaidRoom::PlayersBut(std::int32_t accountID) const
{
    return Filtered(seats, [accountID](const RaidSeat& seat) { return !seat.isNeighbour && seat.AccountID() != accountID; });
}

std::vector<Ref<RaidRoom>> RaidRooms()
{
    return Rooms().Values();
}

// Skips a seat that is done: one who has left a battle may enter another room while the old one
// still runs for the rest.
Ref<RaidRoom> RaidRoomOf(std::int32_t accountID)
{
    return FindFirst(RaidRooms(), [accountID](const RaidRoom& room) {
        const auto seat = room.SeatOf(accountID);
        return seat && !seat->isDone;
    });
}

Ref<RaidRoom> FindRaidRoom(std::int64_t index, std::int32_t accountID)
{
    const auto room = Rooms().Get(index);
    return room && room->SeatOf(accountID) ? room : nullptr;
}

Ref<RaidRoom> RequireRaidRoom(std::int64_t index, std::int32_t accountID, RaidStage stage)
{
    const auto room = Require(FindRaidRoom(index, accountID), RaidRoomIsGone);
    Require(room->stage == stage, RaidRoomIsGone);
    return room;
}

Ref<RaidRoom> OpenRaidRoom(std::int32_t groupID, WorldRaidOpenType openType)
{
    const auto room = Ref<RaidRoom>::Of(
        {.info = Ref<BRWorldRaidRoom>::Of(
             {.RoomIndex = NewUid(), .GroupID = groupID, .RoomOpenType = ToInt(openType), .MaxUser = RaidRoomSize})});
    Rooms().Set(room->info->RoomIndex, room);
    return room;
}

// Only takes it off the list. Whoever still holds the room can go on reading it, and its next
// watch finds nothing.
void CloseRaidRoom(const RaidRoom& room)
{
    Rooms().Remove(room.info->RoomIndex);
}

// Neighbours do not count as first: the player who enters a neighbour's room becomes its host.
// Only the first player starts the watch, or a room would be watched twice over.
void SeatPlayer(const Ref<RaidRoom>& room, std::int32_t accountID)
{
    const bool isFirst = room->PlayersBut(accountID).empty();
    AddSeat(*room, accountID);
    if (!isFirst)
        return;
    NameHost(*room, accountID);
    After(WatchSeconds, [index = room->info->RoomIndex] { Watch(index); });
}

void SeatNeighbour(const Ref<RaidRoom>& room, std::int32_t neighbourID)
{
    Require(room->stage == RaidStage::WaitRoom, RaidRoomIsGone);
    Require(!room->IsFull(), RaidRoomIsFull);
    AddSeat(*room, neighbourID);
}

void KeepSeatFree(RaidRoom& room, std::int32_t guestID)
{
    room.invited.push_back(guestID);
    std::erase(room.removed, guestID);
    // Leaves at least 25 seconds until a neighbour could take the seat: a count of 28 goes back to
    // 5, a count of 3 stays.
    room.lonelySeconds = std::min(room.lonelySeconds, NeighbourSeconds - InvitationSeconds);
}

void TakePlace(BRRoomUserInfo& user, std::int32_t place)
{
    const Visit visit(user.AccountID);
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(place);
    user.SlotIndex = place;
    user.vecUnitInfo = DeepCopy(party.unitInfo);
    user.vecPartyInfo = DeepCopy(party.partyInfo);
    user.TeamTotalPower = Truncate(BMUnit::GetTotalPower(party.unitInfo));
}

void RemoveFromWaitRoom(RaidRoom& room, std::int32_t accountID)
{
    const bool wasFirst = room.seats.front()->AccountID() == accountID;
    // Both lists must lose him together, or the clients would see one who has no seat.
    RemoveFirst(room.info->vecUser, &BRRoomUserInfo::AccountID, accountID);
    RemoveFirst(room.seats, &RaidSeat::AccountID, accountID);
    room.lonelySeconds = 0;
    const auto left = room.PlayersBut(accountID);
    if (left.empty())
        return CloseRaidRoom(room);
    if (!AnyOf(room.info->vecUser, &BRRoomUserInfo::IsHost))
        NameHost(room, left.front()->AccountID());
    if (wasFirst)
        TakePlace(*left.front()->user, 0); // else a neighbour would get it, and more blocks than he
}

void LeaveRaidRoom(const Ref<RaidRoom>& room, std::int32_t accountID)
{
    if (room->stage == RaidStage::WaitRoom) {
        RemoveFromWaitRoom(*room, accountID);
        for (const auto& other : room->PlayersBut(accountID))
            TellInMatch(other->AccountID()).LeaveWorldRaidRoomNot(room->info);
        return;
    }
    // After the wait room the seat stays and is only marked, so that SeatOf still finds him while
    // the others play on.
    const auto seat = room->SeatOf(accountID);
    seat->isDone = true;
    MarkAway(*room, *seat);
    if (std::ranges::all_of(room->PlayersBut(accountID), &RaidSeat::isDone))
        CloseRaidRoom(*room);
}

void NameHost(const RaidRoom& room, std::int32_t accountID)
{
    for (const auto& seat : room.seats)
        seat->user->IsHost = seat->AccountID() == accountID;
}

void MarkAway(const RaidRoom& room, RaidSeat& seat)
{
    seat.isReturning = false;
    seat.user->bOffline = true;
    // Later calls end here, so the host and the reminder are dealt with once for each absence.
    if (std::exchange(seat.isAway, true))
        return;
    // With nobody present he stays host, until Welcome names the first who comes back.
    const auto present = Filtered(room.PlayersBut(seat.AccountID()), [](const RaidSeat& other) { return !other.isAway; });
    if (seat.user->IsHost && !present.empty())
        NameHost(room, present.front()->AccountID());
    if (!room.isDecided)
        Remind(room, seat);
}

void LeaveBehindIfStalled(const RaidRoom& room, RaidSeat& seat)
{
    if (seat.isAway || !seat.HasStalled())
        return;
    MarkAway(room, seat);
    if (const auto link = VisitorOf(seat.AccountID(), Service::Match))
        link->SignOut();
}

void Welcome(const RaidRoom& room, RaidSeat& seat)
{
    if (!std::exchange(seat.isAway, false))
        return;
    seat.user->bOffline = false;
    // One who returns does not take the host's part back from a player who holds it and is
    // present.
    if (!AnyOf(room.seats, [](const RaidSeat& other) { return other.user->IsHost && !other.isAway; }))
        NameHost(room, seat.AccountID());
    for (const auto& other : room.PlayersBut(seat.AccountID()))
        TellInMatch(other->AccountID()).WorldRaidOnlineUserInfoNot(seat.AccountID());
}

void Readmit(const RaidRoom& room, RaidSeat& seat)
{
    if (!seat.isReturning || room.isDecided)
        return;
    for (const auto& other : room.PlayersBut(seat.AccountID()))
        LeaveBehindIfStalled(room, *other); // he may never open the battle
    const auto present = Filtered(room.PlayersBut(seat.AccountID()), [](const RaidSeat& other) { return !other.isAway; });
    // He waits until one who is present has sent a step, a sign that the battle runs. If nobody is
    // present he goes in at once.
    if (!present.empty() && !AnyOf(present, &RaidSeat::hasSpoken))
        return;
    seat.isReturning = seat.hasSpoken = false;
    seat.silentSeconds = 0;
    Welcome(room, seat);
}

// What the login tells of an interrupted raid follows from its room.
WHEN(TimePasses)
{
    auto& state = State().brPlayState;
    const auto room = RaidRoomOf(AccountID());
    // Written only past the wait room and while the raid is undecided. Otherwise a raid's state is
    // emptied, and the state of another mode is left as it is.
    if (room && room->stage != RaidStage::WaitRoom && !room->isDecided)
        state = Ref<BRPlayState>::Of({
            .iModeID = ToInt(ContentsType::WorldRaid),
            .iPartyType = ToInt(PartyType::WorldRaid),
            .iPlayState =
                ToInt(room->stage == RaidStage::Battle ? MultyPlayState::ProcessPlaying : MultyPlayState::WorldRaidGameRoom),
            .tmRegDate = room->info->tmGameRoomJoinTime,
            .RoomIndex = room->info->RoomIndex,
        });
    else if (state && state->iModeID == ToInt(ContentsType::WorldRaid))
        state = Ref<BRPlayState>::Make();
}

} // namespace Server
