// The world raid's rooms from outside: their list, and the ways in.
#include "data/player/battles/world_raid.h"
#include "data/player/possessions/resources.h"
#include "data/rules/modes/world_raid.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/handler.h"
#include "sample/server/match/match_caller.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/match/raid_rooms.h"

namespace Server {

namespace {

constexpr std::int32_t AllGroups = -1;
constexpr std::int64_t AnyRoom = -1;

constexpr std::size_t NeighboursRoomsInGroup = 2;
constexpr std::size_t LongestList = 30;

using ClearInfo = std::vector<Ref<BRPairInt2>>;
using Heroes = std::vector<Ref<BRUnitInfo>>;
using Slots = std::vector<Ref<BRPartyInfo>>;
using AwakenStats = std::vector<Ref<BRAwakenStat>>;

// Judged for the caller as well as for the room: one who was removed no longer sees a room that is
// still on offer to others.
bool IsOnOffer(const RaidRoom& room)
{
    return room.stage == RaidStage::WaitRoom && room.info->RoomOpenType == ToInt(WorldRaidOpenType::Public) && !room.IsFull() &&
           std::ranges::count(room.removed, Caller()->accountID) == 0;
}

std::vector<Ref<RaidRoom>> RoomsOnOffer(std::int32_t groupID)
{
    return Filtered(RaidRooms(), [groupID](const RaidRoom& room) { return IsOnOffer(room) && room.info->GroupID == groupID; });
}

// There is always someone to join.
void OpenNeighboursRooms(std::int32_t groupID)
{
    auto ids = NeighbourIDs();
    std::erase_if(ids, [](std::int32_t id) { return bool(RaidRoomOf(id)); });
    // Counts on from the rooms that the caller could enter: with one on offer, one more is opened;
    // with two or more, none. It ends early when no neighbour is free.
    for (auto count = RoomsOnOffer(groupID).size(); count < NeighboursRoomsInGroup && !ids.empty(); ++count) {
        const std::int32_t host = Draw(ids);
        std::erase(ids, host);
        // A neighbour alone gives the room no host and no timer. Both come with the first player
        // whom SeatPlayer adds.
        SeatNeighbour(OpenRaidRoom(groupID, WorldRaidOpenType::Public), host);
    }
}

// The list shows who is there, not his heroes.
Ref<BRSimpleWorldRaidRoom> ListedRoom(const RaidRoom& room)
{
    const BRWorldRaidRoom& info = *room.info;
    const auto listed = Ref<BRSimpleWorldRaidRoom>::Of({.RoomIndex = info.RoomIndex,
                                                        .GroupID = info.GroupID,
                                                        .DungeonID = info.DungeonID,
                                                        .RoomOpenType = info.RoomOpenType,
                                                        .MaxUser = info.MaxUser});
    for (const auto& user : info.vecUser) {
        // The lists are cleared in the clone, for the room's own entry must keep its heroes.
        listed->vecUser.push_back(user.Clone());
        listed->vecUser.back()->vecUnitInfo.clear();
        listed->vecUser.back()->vecPartyInfo.clear();
    }
    return listed;
}

// Refuses unless the group exists, is open to the account and its cost could be paid. The cost is
// compared here, not taken. The group is checked first, because the cost found for it is
// dereferenced.
void RequireAdmission(std::int32_t accountID, std::int32_t groupID)
{
    const Visit visit(accountID);
    const auto groups = BMContents::GetWorldRaidGroupList();
    Require(std::ranges::count(groups, groupID) > 0);
    Require(BMUserInfo::CheckWorldRaidPartyDungeonOpen(groupID), BMError::Error_WorldRaidClearPreviousDungeon);
    Require(BMUserInfo::CompareResourceValue(*BMContents::GetWorldRaidDungeonJoinCost(groupID)),
            BMError::Error_NotEnoughWorldRaidDungeonJoinCost);
}

// RaidRoomOf passes over a seat that is done, so a battle that he has left already is not left
// again.
void LeaveFormerRoom(std::int32_t accountID)
{
    if (const auto room = RaidRoomOf(accountID))
        LeaveRaidRoom(room, accountID);
}

// A player who waits comes before a neighbour, and the highest group that is open to the caller before lower ones.
Ref<RaidRoom> ChooseRoom(std::int32_t accountID)
{
    auto groups = BMContents::GetWorldRaidGroupList();
    std::erase_if(groups, [&](std::int32_t groupID) {
        return !As(accountID, [&] { return BMUserInfo::CheckWorldRaidPartyDungeonOpen(groupID); });
    });
    Require(!groups.empty(), BMError::Error_WorldRaidClearFirstSingleDungeon);
    // From here front() is the group that is tried first, and the one whose rooms neighbours fill
    // below.
    std::ranges::reverse(groups);
    // With groups 1, 2 and 3 open it looks in 3, then 2, then 1. A room with only neighbours in it
    // does not count here, since PlayersBut leaves them out.
    for (const std::int32_t groupID : groups)
        if (const auto room =
                FindFirst(RoomsOnOffer(groupID), [&](const RaidRoom& open) { return !open.PlayersBut(accountID).empty(); }))
            return room;
    OpenNeighboursRooms(groups.front());
    return Require(FindFirst(RaidRooms(),
                             [&](const RaidRoom& room) {
                                 // The room he sits in is passed over, or the join would merely
                                 // answer with it.
                                 return IsOnOffer(room) && room.info->GroupID == groups.front() && !room.SeatOf(accountID);
                             }),
                   RaidRoomIsGone);
}

} // namespace

MATCH_HANDLER(GetWorldRaidRoomList, std::int32_t groupID, ClearInfo)
{
    std::vector<Ref<BRSimpleWorldRaidRoom>> list;
    for (const std::int32_t group : BMContents::GetWorldRaidGroupList()) {
        if (groupID != AllGroups && groupID != group)
            continue;
        // Asking for the list may itself open rooms, so this must come before RoomsOnOffer is
        // read.
        OpenNeighboursRooms(group);
        for (const auto& room : RoomsOnOffer(group))
            list.push_back(ListedRoom(*room));
    }
    // The minimum keeps resize from growing the list with empty entries: 12 rooms stay 12, 45
    // become 30.
    list.resize(std::min(list.size(), LongestList));
    Reply(list);
}

// What the client says of its player is not looked at: his account has it.
MATCH_HANDLER(CreateWorldRaidRoom, std::int32_t namedAccountID, std::string, std::int32_t, std::int32_t, std::int32_t,
              std::int32_t groupID, std::int32_t openType, std::int32_t size, ClearInfo, std::int64_t, std::string, Heroes, Slots,
              AwakenStats, std::int32_t)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    Require((openType == ToInt(WorldRaidOpenType::Public) || openType == ToInt(WorldRaidOpenType::Private)) &&
            size == RaidRoomSize);
    RequireAdmission(accountID, groupID);

    // Comes after the checks above, so that a request refused by them leaves him in the room he
    // had.
    LeaveFormerRoom(accountID);
    const auto room = OpenRaidRoom(groupID, static_cast<WorldRaidOpenType>(openType));
    SeatPlayer(room, accountID);
    Reply(room->info);
}

// One who sits in the room already is answered with it, without a second seat or a new admission,
// as long as it is in the wait room.
MATCH_HANDLER(JoinWorldRaidRoom, std::int32_t namedAccountID, std::string, std::int32_t, std::int32_t, std::int32_t,
              std::int64_t roomIndex, ClearInfo, std::int64_t, std::string, Heroes, Slots, AwakenStats, std::int32_t)
{
    const std::int32_t accountID = MatchCaller(namedAccountID);
    const auto isMeant = [roomIndex](const RaidRoom& room) { return room.info->RoomIndex == roomIndex; };
    const auto room = roomIndex == AnyRoom ? ChooseRoom(accountID) : Require(FindFirst(RaidRooms(), isMeant), RaidRoomIsGone);
    Require(room->stage == RaidStage::WaitRoom, RaidRoomIsGone);
    if (!room->SeatOf(accountID)) {
        Require(std::ranges::count(room->removed, accountID) == 0, RaidRoomIsGone);
        Require(room->info->RoomOpenType == ToInt(WorldRaidOpenType::Public) || std::ranges::count(room->invited, accountID) > 0,
                RaidRoomIsGone);
        Require(!room->IsFull(), RaidRoomIsFull);
        RequireAdmission(accountID, room->info->GroupID);
        // His old seat goes only after the checks have passed, and before the new one is taken, so
        // that RaidRoomOf finds one room for him.
        LeaveFormerRoom(accountID);
        SeatPlayer(room, accountID);
    }
    Reply(room->info);
}

} // namespace Server
