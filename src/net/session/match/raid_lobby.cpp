/*
 * Keeps the shared WorldRaidInfo in step with the match server's raid rooms and passes each change
 * on to subscribers. Most messages go through one of the two Store overloads, which write first
 * and publish after, so a subscriber never reads an older room than the one it is handed. Handlers
 * whose stream carries an int32 write the room themselves.
 */
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/social/chat.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/protocol/match/raid_rooms_replies.h"
#include "net/session/match/handler.h"

using namespace MatchReplies;

namespace {

using Room = Ref<BRWorldRaidRoom>;
using RoomUser = Ref<BRRoomUserInfo>;

// Replaces the whole room, whereas the overload for a user hands one player's record to
// AddRoomUserInfo and leaves the rest of the room to it.
void Store(const Room& room, const SessionStream<Room>& stream)
{
    Raid().room = room;
    Publish(stream, room);
}

void Store(const RoomUser& user, const SessionStream<RoomUser>& stream)
{
    Raid().AddRoomUserInfo(user);
    Publish(stream, user);
}

} // namespace

MESSAGE(GetWorldRaidRoomListAck, List<BRSimpleWorldRaidRoom> rooms)
{
    Raid().roomList = rooms;
    Publish(OnGetWorldRaidRoomListAck, rooms);
}

REPLY(CreateWorldRaidRoom, Room room)
{
    Store(room, OnCreateWroldRaidRoomAck);
}

REPLY(JoinWorldRaidRoom, Room room)
{
    Raid().room = room;
    Publish(OnJoinWorldRaidRoomAck, 0);
}

REPLY(LeaveWorldRaidRoom)
{
    Publish(OnLeaveWorldRaidRoomAck, 0);
}

// Whoever has come, and is sent away, can be invited again at once.
MESSAGE(JoinWorldRaidRoomNot, Room room)
{
    // Done before Store publishes, so that a subscriber redrawing the invitations already finds
    // these players free.
    for (const auto& user : room->vecUser)
        Raid().invitedUntil.Remove(user->AccountID);
    Store(room, OnJoinWorldRaidRoomNot);
}

MESSAGE(LeaveWorldRaidRoomNot, Room room)
{
    Store(room, OnLeaveWorldRaidRoomNot);
}

MESSAGE(WorldRaidRoomInfoNot, Room room)
{
    Store(room, OnWorldRaidRoomInfoNot);
}

// What one player does in the room comes to them as a reply and to the others as a notice, each on a stream of its own.
#define REPLY_AND_NOTICE(Name, Record) \
    REPLY(Name, Record record) \
    { \
        Store(record, On##Name##Ack); \
    } \
    MESSAGE(Name##Not, Record record) \
    { \
        Store(record, On##Name##Not); \
    }

// The record type picks the Store overload. This line, for example, publishes a RoomUser on
// OnWorldRaidChangeUnitAck for the reply and on OnWorldRaidChangeUnitNot for the notice.
REPLY_AND_NOTICE(WorldRaidChangeUnit, RoomUser)
REPLY_AND_NOTICE(WorldRaidWaitRoomReady, RoomUser)
REPLY_AND_NOTICE(WorldRaidGameRoomReady, RoomUser)
REPLY_AND_NOTICE(WorldRaidSlotIndexChange, RoomUser)
REPLY_AND_NOTICE(WorldRaidUserKick, Room)
REPLY_AND_NOTICE(WorldRaidWaitRoomStart, Room)

CODE_ON(WorldRaidGameRoomStart, OnWorldRaidGameRoomStartAck)
REPLY(WorldRaidGameRoomStart, Room room)
{
    // Nothing is published here, since CODE_ON already names the stream for the code.
    Raid().room = room;
}

MESSAGE(WorldRaidGameRoomStartNot, Room room)
{
    Raid().room = room;
    Publish(OnWorldRaidGameRoomStartNot, 0);
}

CODE_ON(WorldRaidChat, OnWorldRaidChatAck)
REPLY(WorldRaidChat) {}

MESSAGE(WorldRaidChatNot, Ref<BRChatInfo> line)
{
    BMUserInfo::AddWorldRaidChat(line);
    Publish(OnWorldRaidChatNot, line);
}
