/*
 * Takes the rooms of the world raid from the wait room through the game room to the battle, with
 * the real client as one player and bob as the other, whose requests are sent directly. The tests
 * watch who has a seat, who is host and what becomes of those who drop out. Requests are answered
 * later, so AwaitReplies, or Flush for bob, has to come before a result is read. Room() and
 * IsHost() show the client's view, while the server's own room is read inside servers.Run. Absence
 * is played by setting isAway or cutting links and letting time pass.
 */
#include "base/enums/battle/multy_play_state.h"
#include "net/protocol/game/world_raid.h"
#include "net/protocol/match/raid_rooms.h"
#include "net/protocol/match_server_s2c_common.h"
#include "support/raid_room_test.h"

using namespace Server;
namespace Notice = MatchServerS2C::Common;
using MatchServersRaidRooms = RaidRoomTest;

TEST_F(MatchServersRaidRooms, ANeighbourTakesASeatThatStaysFreeAndTheHostPlaysHisTeam)
{
    // In a private room no neighbour takes the seat, even after 31 seconds.
    Create(WorldRaidOpenType::Private);
    Pass(31);
    EXPECT_EQ(Room().vecUser.size(), 1u);
    Create();
    Pass(25);
    // Reserves the seat for bob at second 25. At second 49 it is still empty, and by second 51 a
    // neighbour has taken it.
    servers.Run([this] { KeepSeatFree(*RaidRoomOf(ownID), bob.accountID); });
    Pass(24);
    EXPECT_EQ(Room().vecUser.size(), 1u) << "the invited one may still come";
    Pass(2);
    servers.AwaitReplies();

    ASSERT_EQ(Room().vecUser.size(), 2u);
    // The second argument is the place, counted from 0, so these are the positions of the second
    // player.
    const auto places = BMContents::GetWorldRaidUnitPositions(2, 1);
    EXPECT_EQ(Room().vecUser[1]->vecPartyInfo.size(), places.size());
    EXPECT_EQ(Room().vecUser[1]->vecPartyInfo.front()->SlotIndex, ToInt(places.front()));
    // A neighbour is ready at once, since the host could not start otherwise.
    EXPECT_TRUE(IsHost() && Room().vecUser[1]->WaitRoomReady);

    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(0);
    MatchServer::WorldRaidWaitRoomStartReq(ownID, Room().RoomIndex, party.partyInfo, party.unitInfo,
                                           BMContents::GetWorldRaidDungeonID(Group, 2));
    // Follows the first start without waiting, so the server must handle the two in the order they
    // were sent.
    MatchServer::WorldRaidGameRoomStartReq(ownID, Room().RoomIndex, party.partyInfo, party.unitInfo);
    servers.AwaitReplies();
    EXPECT_GT(Room().iRandomSeed, 0);
    // The neighbour counts as offline, which is how the host comes to play his team.
    EXPECT_TRUE(Room().vecUser[1]->bOffline);
    EXPECT_EQ(TakeRefusal(), 0);
}

TEST_F(MatchServersRaidRooms, WhoJoinsANeighbourHasTheFirstPlaceAndItsBlocks)
{
    JoinWorldRaidRoom(AnyWorldRaidRoom);
    servers.AwaitReplies();
    EXPECT_EQ(Room().vecUser.size(), 2u);
    // Team 0 is the first place: the neighbour whose room it is makes way for the one who joins.
    EXPECT_EQ(BMUserInfo::State().worldRaidInfo->GetUnitTeam(), 0);
}

TEST_F(MatchServersRaidRooms, OnlyOneGetsTheLastPlaceAndWhoeverStaysIsHost)
{
    Create();
    const std::int64_t room = Room().RoomIndex;
    EXPECT_EQ(LetBobJoin(room), 0);
    EXPECT_EQ(Room().vecUser.size(), 2u);
    {
        // Lives only in this block, so carol is gone before the seats change again.
        Rival carol{servers};
        servers.Run([&] { As(carol.accountID, [] { CountUpTo(CollectionType::WorldRaidMaxKillCount, Group, 100); }); });
        carol.match.JoinWorldRaidRoomReq(carol.accountID, "", 0, 0, 0, room, {}, 0, "", {}, {}, {}, 0);
        EXPECT_EQ(carol.Flush(), RaidRoomIsFull);
    }

    MatchServer::LeaveWorldRaidRoomReq(ownID, room);
    servers.AwaitReplies();
    EXPECT_TRUE(bob.Heard(Notice::Rmi_LeaveWorldRaidRoomNot));
    // Host is whoever remains, and bob is the only one left.
    servers.Run([&] { EXPECT_TRUE(RaidRoomOf(bob.accountID)->IsHost(bob.accountID)); });

    JoinWorldRaidRoom(AnyWorldRaidRoom); // a waiting player comes before the neighbours
    servers.AwaitReplies();
    EXPECT_EQ(Room().RoomIndex, room);
    EXPECT_FALSE(IsHost());
    bob.match.WorldRaidUserKickReq(bob.accountID, room, ownID);
    EXPECT_EQ(bob.Flush(), 0);
    servers.AwaitReplies();
    // The kicked player's client must forget the room, and a new attempt is refused although a
    // seat is free.
    EXPECT_EQ(BMUserInfo::State().worldRaidInfo->GetRoomUserInfo(), nullptr);
    JoinWorldRaidRoom(room);
    servers.AwaitReplies();
    EXPECT_EQ(TakeRefusal(), RaidRoomIsGone) << "until he is invited again";

    // With bob the last player leaves, so the room itself is gone and the same code now has that
    // reason.
    bob.match.LeaveWorldRaidRoomReq(bob.accountID, room);
    bob.Flush();
    JoinWorldRaidRoom(room);
    servers.AwaitReplies();
    EXPECT_EQ(TakeRefusal(), RaidRoomIsGone);
}

TEST_F(MatchServersRaidRooms, WhoWaitsCanMoveToAFreePlaceWithThePartyForIt)
{
    Create();
    const auto moveTo = [this](std::int32_t place) {
        MatchServer::WorldRaidSlotIndexChangeReq(ownID, Room().RoomIndex, place);
        servers.AwaitReplies();
        return TakeRefusal();
    };
    EXPECT_EQ(moveTo(1), 0);
    // The party has to change along with the place, because each place has its own unit positions.
    const BRRoomUserInfo& own = *Room().vecUser.front();
    EXPECT_EQ(own.SlotIndex, 1);
    EXPECT_EQ(own.vecPartyInfo.front()->SlotIndex, ToInt(BMContents::GetWorldRaidUnitPositions(2, 1).front()));

    LetBobJoin(Room().RoomIndex);
    EXPECT_EQ(Room().vecUser.back()->SlotIndex, 0);
    // A place below the range, the one bob holds and one past the two seats.
    for (const std::int32_t notFree : {-1, 0, 2})
        EXPECT_EQ(moveTo(notFree), ToInt(BMError::Error_WorldRaidCantChangeUserSlot));
}

TEST_F(MatchServersRaidRooms, WhoIsCutOffHandsOverAndComesBackToTheRoomAsItIs)
{
    Create();
    LetBobJoin(Room().RoomIndex);
    bob.atMatch->isAway = true;
    Pass(3.5);
    servers.AwaitReplies();
    // A short absence in the wait room costs bob neither his seat nor the host his role.
    EXPECT_TRUE(Room().vecUser.size() == 2 && IsHost());
    bob.atMatch->isAway = false;
    Pass(0.5);

    // Comes before the cut, or the client could connect again at once and would not be missed.
    servers.SetReachable(false);
    servers.CutLinks();
    Pass(4);
    servers.Run([&] { EXPECT_TRUE(RaidRoomOf(ownID)->IsHost(bob.accountID)); });
    EXPECT_TRUE(bob.Heard(Notice::Rmi_WorldRaidOfflineUserInfoNot));
    servers.SetReachable(true);
    Pass(3);
    servers.AwaitReplies();
    EXPECT_TRUE(bob.Heard(Notice::Rmi_WorldRaidOnlineUserInfoNot));
    // Coming back restores the seat but not the role of host, which stays with bob.
    EXPECT_FALSE(IsHost());

    // A place in the wait room is not kept for ever.
    bob.atMatch->isAway = true;
    // Long enough for bob to lose his seat, and with it the role of host.
    Pass(16);
    servers.AwaitReplies();
    EXPECT_EQ(Room().vecUser.size(), 1u);
    EXPECT_TRUE(IsHost());
}

TEST_F(MatchServersRaidRooms, APrivateRoomIsOnlyForThoseWhoAreInvited)
{
    Create(WorldRaidOpenType::Private);
    // An uninvited player gets the same answer as for a room that does not exist.
    EXPECT_EQ(LetBobJoin(Room().RoomIndex), RaidRoomIsGone);
    servers.Run([this] { KeepSeatFree(*RaidRoomOf(ownID), bob.accountID); });
    EXPECT_EQ(LetBobJoin(Room().RoomIndex), 0);
}

TEST_F(MatchServersRaidRooms, WhoComesBackAloneToTheGameRoomHostsIt)
{
    Create();
    const std::int64_t room = Room().RoomIndex;
    LetBobJoin(room);
    // Sets the stage directly, which spares the ready and start requests this test is not about.
    servers.Run([&] { RaidRoomOf(ownID)->stage = RaidStage::GameRoom; });
    // Bob goes first and the client follows, so for a while nobody is present; the first to return
    // must become host.
    bob.atMatch->isAway = true;
    Pass(4);
    servers.SetReachable(false);
    servers.CutLinks();
    Pass(4);
    bob.atMatch->isAway = false;
    Pass(1);
    servers.Run([&] { EXPECT_TRUE(RaidRoomOf(bob.accountID)->IsHost(bob.accountID)); });

    // At the very moment of the start, who returns is no longer away.
    bob.atMatch->isAway = true;
    Pass(4);
    bob.atMatch->isAway = false;
    // No time passes between the return and this request, so the request itself has to clear the
    // mark on the seat.
    bob.match.CheckWorldRaidPlayStateReq(bob.accountID, room);
    EXPECT_EQ(bob.Flush(), 0);
    servers.Run([&] { EXPECT_FALSE(RaidRoomOf(bob.accountID)->SeatOf(bob.accountID)->isAway); });
}

TEST_F(MatchServersRaidRooms, ALoginLeadsBackIntoTheGameRoomAndTheBattle)
{
    Create();
    const std::int64_t room = Room().RoomIndex;
    LetBobJoin(room);
    // The wait room can be started only when the guest is ready.
    bob.match.WorldRaidWaitRoomReadyReq(bob.accountID, room, true, {}, {});
    bob.Flush();
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(0);
    MatchServer::WorldRaidWaitRoomStartReq(ownID, room, party.partyInfo, party.unitInfo,
                                           BMContents::GetWorldRaidDungeonID(Group, 2));
    servers.AwaitReplies();

    // Signs in anew, as after a restart of the game. The login must already name the room; then
    // the client connects to the match server and asks for the state, which tells it where to go
    // on.
    const auto comeBack = [&] {
        SignIn(PlayerKind::Veteran);
        EXPECT_EQ(BMUserInfo::State().brPlayState->RoomIndex, room);
        Match().Connect();
        servers.AwaitReplies();
        MatchServer::CheckWorldRaidPlayStateReq(ownID, room);
        servers.AwaitReplies();
        EXPECT_EQ(TakeRefusal(), 0);
        return BMUserInfo::State().brPlayState->iPlayState;
    };
    EXPECT_EQ(comeBack(), ToInt(MultyPlayState::WorldRaidGameRoom));

    // The host can start without his guest only when the time is up.
    const auto start = [&] {
        MatchServer::WorldRaidGameRoomStartReq(ownID, room, party.partyInfo, party.unitInfo);
        servers.AwaitReplies();
        return TakeRefusal();
    };
    // Refused because bob has not started yet; after 140 seconds the same request goes through.
    EXPECT_NE(start(), 0);
    Advance(TimeSpan::FromSeconds(140));
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(comeBack(), ToInt(MultyPlayState::ProcessPlaying));

    // The battle is handed to him by the next step of the other.
    EXPECT_FALSE(IsHost());
    // Bob's step gives the battle to the returned player, so bob can then end his part and leave
    // while the room lives on.
    bob.match.WorldRaidSyncNot(room, Ref<BRPlayGamePacket>::Make());
    bob.match.EndWorldRaidReq(bob.accountID, room);
    EXPECT_EQ(bob.Flush(), 0);
    EXPECT_TRUE(bob.Heard(Notice::Rmi_WorldRaidOnlineUserInfoNot));
    servers.Run([&] {
        EXPECT_TRUE(RaidRoomOf(ownID)->IsHost(ownID));
        EXPECT_FALSE(RaidRoomOf(bob.accountID));
    });
}

TEST_F(MatchServersRaidRooms, OfTwoWhoDropOutAsTheBattleOpensOneBeginsItAndTheOtherIsGivenIt)
{
    Create();
    const std::int64_t room = Room().RoomIndex;
    LetBobJoin(room);
    servers.Run([&] {
        RaidRoomOf(ownID)->stage = RaidStage::Battle;
        // The start request that would choose the dungeon is skipped, so it has to be set by hand.
        RaidRoomOf(ownID)->info->DungeonID = BMContents::GetWorldRaidDungeonID(Group, 2);
    });
    bob.match.CheckWorldRaidPlayStateReq(bob.accountID, room);
    EXPECT_EQ(bob.Flush(), 0);
    MatchServer::CheckWorldRaidPlayStateReq(ownID, room);
    servers.AwaitReplies();
    // The client opens the battle as host and sees bob as offline, although bob asked first.
    EXPECT_TRUE(IsHost());
    EXPECT_TRUE(BMUserInfo::State().worldRaidInfo->GetRoomUserInfoByAccountID(bob.accountID)->bOffline);

    // One who never opens it is left behind.
    Pass(50);
    servers.Run([&] {
        // The client has asked for the state but made no move in the battle, so after 50 seconds
        // the role of host goes to bob.
        EXPECT_TRUE(RaidRoomOf(ownID)->IsHost(bob.accountID));
        EXPECT_FALSE(RaidRoomOf(ownID)->SeatOf(bob.accountID)->isAway);
    });
}

TEST_F(MatchServersRaidRooms, AGameRoomThatClosesWithoutABattleGivesTheEntryFeeBack)
{
    const std::int64_t gold = Held(ResourceType::Gold);
    Create();
    const std::int32_t dungeon = BMContents::GetWorldRaidDungeonID(Group, 2);
    servers.Run([&] {
        RaidRoomOf(ownID)->stage = RaidStage::GameRoom;
        RaidRoomOf(ownID)->info->DungeonID = dungeon;
    });
    // This request takes the entry fee; the check below makes sure that there is something to give
    // back.
    GameServer::WorldRaidGameStartReq(dungeon, {}, Room().RoomIndex);
    servers.AwaitReplies();
    EXPECT_LT(Held(ResourceType::Gold), gold);

    // With its only player away, the game room closes before a battle begins.
    servers.Run([&] { VisitorOf(ownID, Service::Match)->isAway = true; });
    Pass(100);
    // The gold comes back on the server without a request of the client, which sees it only after
    // a refresh.
    Refresh();
    EXPECT_EQ(Held(ResourceType::Gold), gold);
}
