#pragma once

#include "base/enums/modes/world_raid_open_type.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"

// The rooms of the world raid. They live in memory, so a handler changes one only after its last Require.
namespace Server {

inline constexpr std::int32_t RaidRoomIsGone = -9221; // or its raid has begun
inline constexpr std::int32_t RaidRoomIsFull = -9222;

inline constexpr std::int32_t RaidRoomSize = 2;

enum class RaidStage { WaitRoom, GameRoom, Battle };

struct RaidSeat {
    Ref<BRRoomUserInfo> user; // as both see him
    bool isNeighbour = false; // he is ready at once, never hosts, and is played by the host's client
    double absentSeconds = 0; // since his link went down

    // In the battle
    bool isAway = false;      // the others have been told. His steps do not count, and he gets none
    bool hasSpoken = false;   // since he last opened the battle: so he has it, and can hand it to others
    bool isReturning = false; // he has asked for the battle, and is away until another can give it
    bool isDone = false;      // he has left the battle for good
    double silentSeconds = 0; // since his last step

    std::int32_t AccountID() const { return user->AccountID; }
    // For longer than any client needs to send its next step.
    bool HasStalled() const { return silentSeconds >= 40; }
};

struct RaidRoom {
    Ref<BRWorldRaidRoom> info; // as its players see it. Its users are those of the seats
    RaidStage stage = RaidStage::WaitRoom;
    std::vector<Ref<RaidSeat>> seats;
    double lonelySeconds = 0; // for which a seat has been free
    std::vector<std::int32_t> invited;
    std::vector<std::int32_t> removed; // by the host, until they are invited again
    bool isDecided = false;            // the game server has the battle's end

    Ref<RaidSeat> SeatOf(std::int32_t accountID) const;
    bool IsHost(std::int32_t accountID) const;
    bool IsFull() const;
    // Those who are no neighbours, without that one.
    std::vector<Ref<RaidSeat>> PlayersBut(std::int32_t accountID) const;
};

// Leaves the one who was invited the time to come, before a neighbour takes his seat.
void KeepSeatFree(RaidRoom& room, std::int32_t guestID);

// Every room that is open, the oldest first.
std::vector<Ref<RaidRoom>> RaidRooms();
// The account's room; the room of that number if the account is in it, or none, or a refusal.
Ref<RaidRoom> RaidRoomOf(std::int32_t accountID);
Ref<RaidRoom> FindRaidRoom(std::int64_t index, std::int32_t accountID);
Ref<RaidRoom> RequireRaidRoom(std::int64_t index, std::int32_t accountID, RaidStage stage);

// An empty one. From the first player on it is watched: who is absent for three seconds is offline, and the next player hosts.
// It ends with its last player.
Ref<RaidRoom> OpenRaidRoom(std::int32_t groupID, WorldRaidOpenType openType);
void CloseRaidRoom(const RaidRoom& room);

// A player takes the first free place, a neighbour the last. The others are told.
void SeatPlayer(const Ref<RaidRoom>& room, std::int32_t accountID);
void SeatNeighbour(const Ref<RaidRoom>& room, std::int32_t neighbourID);

// With the party that he would bring to it.
void TakePlace(BRRoomUserInfo& user, std::int32_t place);

// Nobody is told. A player who inherits the room moves to its first place.
void RemoveFromWaitRoom(RaidRoom& room, std::int32_t accountID);
// Out of a room that is waiting; out of a battle he is away for good.
void LeaveRaidRoom(const Ref<RaidRoom>& room, std::int32_t accountID);

void NameHost(const RaidRoom& room, std::int32_t accountID);
// Tells the others, unless they know, and who is host from now on.
void MarkAway(const RaidRoom& room, RaidSeat& seat);
// In a battle: goes on without one who is there but has long sent nothing. His client comes back by a new link.
void LeaveBehindIfStalled(const RaidRoom& room, RaidSeat& seat);
// Takes back one who is away. He is host if the host is away too.
void Welcome(const RaidRoom& room, RaidSeat& seat);
// Lets one who is returning to a battle in again: beside a player who has it, or alone as the host, who begins it anew.
void Readmit(const RaidRoom& room, RaidSeat& seat);

} // namespace Server
