/*
 * Lets a player with a seat in a waiting world raid room ask a friend or a guild member in. Each
 * handler first checks how the two are related, and then gives Invite a callback that sends its
 * own kind of notice. Invite seats a neighbour directly, without a notice; for others it keeps a
 * seat free and calls back.
 */
#include "data/player/social/friends.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/restraint.h"
#include "sample/server/game/guilds.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/game/world_raid.h"
#include "server/notices.h"

namespace Server {

namespace {

using Notify = std::function<void(const RaidRoom& room)>;

// A neighbour comes at once, from wherever he is.
void Invite(std::int32_t guestID, std::int64_t roomIndex, const Notify& notify)
{
    const auto room = RequireRaidRoom(roomIndex, AccountID(), RaidStage::WaitRoom);
    Require(!room->IsFull(), RaidRoomIsFull);
    Require(!room->SeatOf(guestID) && IsAround(guestID));
    if (!IsNeighbour(guestID)) {
        RequireRestraint(AccountID());
        KeepSeatFree(*room, guestID);
        return notify(*room);
    }
    // The neighbour's seat in a former room is given up before he gets the new one, and only while
    // that room still waits: a raid that has gone further refuses the invitation.
    if (const auto former = RaidRoomOf(guestID)) {
        Require(former->stage == RaidStage::WaitRoom);
        LeaveRaidRoom(former, guestID);
    }
    SeatNeighbour(room, guestID);
}

} // namespace

HANDLER(InviteFriendWorldRaid, std::int32_t friendID, std::int64_t roomIndex, std::int32_t)
{
    const auto record = Require(BMUserInfo::GetFriend(friendID));
    Require(record->Type == ToInt(BRFriendInfo::TYPE::Friend));
    Invite(friendID, roomIndex, [=](const RaidRoom& room) {
        Tell(friendID).InviteFriendWorldRaidNot(roomIndex, State().NickName, room.info->GroupID);
    });
    Reply();
}

HANDLER(InviteGuildMemberWorldRaid, std::int32_t memberID, std::int64_t roomIndex, std::int32_t)
{
    Require(IsMember(*Require(MemberOf(*OwnGuild(), memberID))));
    Invite(memberID, roomIndex, [=](const RaidRoom& room) {
        Tell(memberID).InviteGuildMemberWorldRaidNot(roomIndex, State().NickName, room.info->GroupID);
    });
    Reply();
}

} // namespace Server
