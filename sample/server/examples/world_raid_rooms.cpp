/*
 * Brings the player into world raid rooms by talking to the match server. Every request is
 * followed by a wait, because the next step reads or relies on what the replies have left in the
 * player's state. The guest variants then change the host on the client alone.
 */
#include "framework/actions/world_raid_rooms.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/modes/world_raid.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/session/br_net_match_server.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// Only to be called once a room has been joined or opened and the replies are in, since it
// dereferences the stored room.
const BRWorldRaidRoom& Room()
{
    return *BMUserInfo::State().worldRaidInfo->room;
}

// A neighbour is there already.
void JoinNeighbour()
{
    BRNetMatchServer::Instance().Connect();
    AwaitReplies();
    JoinWorldRaidRoom(AnyWorldRaidRoom);
    AwaitReplies();
}

void OpenRoom()
{
    BRNetMatchServer::Instance().Connect();
    AwaitReplies();
    CreateWorldRaidRoom(BMUserInfo::GetWorldRaidPlayblePartyHighestGroupID(), WorldRaidOpenType::Public);
    AwaitReplies();
}

// Joins first, because the request takes its room number and group from the joined room.
void GoToGameRoom()
{
    JoinNeighbour();
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(BMUserInfo::State().worldRaidInfo->GetUnitTeam());
    MatchServer::WorldRaidWaitRoomStartReq(BMUserInfo::State().AccountID, Room().RoomIndex, party.partyInfo, party.unitInfo,
                                           BMContents::GetWorldRaidDungeonID(Room().GroupID, 2));
    AwaitReplies();
    // Read from the room after the wait, not taken from the ID that was sent.
    BMUserInfo::SetContents(ContentsType::WorldRaid, Room().DungeonID);
}

// Neighbours never host, so this room says more than the server knows.
void LetNeighbourHost()
{
    // Relies on the neighbour being first in the room's list, ahead of the player who joined him.
    BMUserInfo::State().worldRaidInfo->SetRoomHostUserAccount(Room().vecUser.at(0)->AccountID);
}

void JoinHost()
{
    JoinNeighbour();
    LetNeighbourHost();
}

// The host is changed last, after the start request has been answered.
void GoToGameRoomWithHost()
{
    GoToGameRoom();
    LetNeighbourHost();
}

const Scenes scenes{
    {SceneType::EWorldRaidPartyMatchSetting, JoinNeighbour},
    {SceneType::EWorldRaidPartyMatchSetting, OpenRoom, "alone"},
    {SceneType::EWorldRaidPartyMatchSetting, JoinHost, "guest"},
    {SceneType::EWorldRaidPartyTeamSetting, GoToGameRoom},
    {SceneType::EWorldRaidPartyTeamSetting, GoToGameRoomWithHost, "guest"},
};

} // namespace
} // namespace Examples
