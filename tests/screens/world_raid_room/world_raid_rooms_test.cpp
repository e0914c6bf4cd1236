/*
 * Tests the wait room and the game room of a raid with one real client, the player's, while Bob is
 * a bare set of proxies that send requests. The helpers bring both into a room with either of them
 * as host; a test then acts through the screen or through Bob, lets the news settle, and looks at
 * the scene, the cards or the server's own room. Time is moved by Pass, and replies can be
 * delayed, so that limits and crossing requests can be met at a chosen moment. Bob's requests take
 * effect on Flush, and where its result is checked, 0 is expected.
 */
#include "base/enums/bm_error.h"
#include "content/texts/bm_string.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/inspector/inspector.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/match/raid_rooms.h"
#include "screens/world_raid_room/world_raid_team_select_unit_profile.h"
#include "support/raid_room_test.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

using testing::Contains, testing::IsEmpty;

namespace {

using enum SceneType;
using Server::RaidStage;

// The player and Bob, who acts by requests alone, in the two rooms of a raid.
class WorldRaidRooms : public RaidRoomTest {
protected:
    // False for a button that isn't shown, too; that check comes first, so the lookup isn't
    // followed to a missing object.
    static bool IsUsable(std::string_view button)
    {
        return IsShown(button) && Scene::Root().FindBelow(button)->Get<Button>()->IsUsable();
    }

    // The room's number is taken from the player's record, so he must be in the same room as Bob.
    // The two rooms have separate requests for being ready, and inGameRoom has to match the room
    // they are in.
    void LetBobBeReady(bool isReady, bool inGameRoom = false)
    {
        const std::int64_t room = Room().RoomIndex;
        inGameRoom ? bob.match.WorldRaidGameRoomReadyReq(bob.accountID, room, isReady, {}, {})
                   : bob.match.WorldRaidWaitRoomReadyReq(bob.accountID, room, isReady, {}, {});
        EXPECT_EQ(bob.Flush(), 0);
        Settle();
    }

    // Bob hosts, the player is his guest.
    void EnterBobsRoom()
    {
        // The player joins whatever raid room is open, so Bob's must exist on the server first.
        // The replies are awaited before the scene opens, because it shows the room that they
        // bring.
        bob.match.CreateWorldRaidRoomReq(bob.accountID, "", 0, 0, 0, Group, 0, 2, {}, 0, "", {}, {}, {}, 0);
        EXPECT_EQ(bob.Flush(), 0);
        JoinWorldRaidRoom(AnyWorldRaidRoom);
        servers.AwaitReplies();
        Go(EWorldRaidPartyMatchSetting);
    }

    // Follows the order that the room demands: Bob joins and is ready before StartBtn is pressed,
    // as it can't be used until then.
    void EnterGameRoomAsHost()
    {
        Create();
        LetBobJoin(Room().RoomIndex);
        Go(EWorldRaidPartyMatchSetting);
        LetBobBeReady(true);
        Press("StartBtn");
        EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyTeamSetting);
    }

    RaidStage Stage()
    {
        RaidStage stage{};
        // The room belongs to the server, so it is read inside Run and its stage is carried out in
        // a local. Bob must be in a room.
        servers.Run([&] { stage = Server::RaidRoomOf(bob.accountID)->stage; });
        return stage;
    }

    // The host's heroes stand in the places that end in 1 and the guest's in those that end in 2.
    // The player's own cards are therefore EFront_1 and EBack_1 when he hosts, but EFront_2 and
    // EBack_2 in Bob's room. Null if no card has the position.
    static Link<WorldRaidTeamSelectUnitProfile> Card(EUnitPosition position)
    {
        for (const auto& card : Scene::Root().GetAllBelow<WorldRaidTeamSelectUnitProfile>())
            if (card->position == position)
                return card;
        return nullptr;
    }

    void Tap(Link<SceneObject> object)
    {
        EXPECT_TRUE(SimulatedInput::Tap(object));
        Settle();
    }
};

} // namespace

TEST_F(WorldRaidRooms, TheHostStartsOnceHisGuestIsReadyAndLosesTheRoomIfHeDoesNot)
{
    Create();
    Go(EWorldRaidPartyMatchSetting);
    EXPECT_TRUE(IsShown("SinglePlayLayout"));
    EXPECT_FALSE(IsUsable("SinglePlayBtn"));
    Pass(5.2);
    EXPECT_TRUE(IsUsable("SinglePlayBtn"));

    LetBobJoin(Room().RoomIndex);
    Settle();
    EXPECT_TRUE(IsShown("StartBtn") && !IsUsable("StartBtn"));
    LetBobBeReady(true);
    EXPECT_TRUE(IsUsable("StartBtn") && IsShown("RemainTimeObj"));
    LetBobBeReady(false);
    EXPECT_FALSE(IsUsable("StartBtn") || IsShown("RemainTimeObj"));
    LetBobBeReady(true);
    // A host who lets the time run out leaves the room, and his guest becomes the host. The next
    // test finds him still there after 29 seconds; here 31 are enough.
    Pass(31);
    Settle();
    EXPECT_NE(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
    servers.Run([&] { EXPECT_TRUE(Server::RaidRoomOf(bob.accountID)->IsHost(bob.accountID)); });
}

TEST_F(WorldRaidRooms, AHostWhoStartsInTheLastMomentGoesWithTheOthers)
{
    Create();
    LetBobJoin(Room().RoomIndex);
    Go(EWorldRaidPartyMatchSetting);
    LetBobBeReady(true);
    Pass(29);
    ASSERT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
    // The tap comes at 29 seconds and its reply 3 seconds later, so the limit passes at a time
    // when the start is still unanswered. Neither that nor the back key, pressed at 31, may take
    // the host out of the room.
    servers.DelayReplies(3);
    SimulatedInput::TapNamed("StartBtn");
    Pass(2);
    PressBack();
    Pass(5);
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyTeamSetting);
    servers.Run([&] { EXPECT_TRUE(Server::RaidRoomOf(ownID) && Server::RaidRoomOf(ownID)->IsHost(ownID)); });
}

TEST_F(WorldRaidRooms, AReadyGuestStaysUntilHeTakesItBackAndARemovedOneIsTold)
{
    EnterBobsRoom();
    Press("ReadyBtn");
    // While he is ready, going back brings a message in place of leaving. Taking the readiness
    // back makes ReadyBtn usable again.
    PressBack();
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    Press("Confirm");
    Press("ReadyReleaseBtn");
    EXPECT_TRUE(IsUsable("ReadyBtn"));

    bob.match.WorldRaidUserKickReq(bob.accountID, Room().RoomIndex, ownID);
    bob.Flush();
    Settle();
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();
    Settle();
    EXPECT_NE(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}

TEST_F(WorldRaidRooms, HeroesChangeOnlyWithTheServersWordAndBothSeeThem)
{
    EnterGameRoomAsHost();
    EXPECT_THAT(Inspector::Look(), IsEmpty());
    const auto front = Card(EUnitPosition::EFront_1), back = Card(EUnitPosition::EBack_1);
    const std::int64_t first = front->UnitUID(), second = back->UnitUID();

    // Dropping a hero on a filled card swaps the two: front then holds second, and back holds
    // first.
    SimulatedInput::Drag(SimulatedInput::CenterOf(front->Object()), SimulatedInput::CenterOf(back->Object()));
    Settle();
    EXPECT_EQ(front->UnitUID(), second);
    EXPECT_EQ(back->UnitUID(), first);

    // A tap on a filled card empties it, which shows as a UnitUID of -1.
    Tap(front->Object());
    EXPECT_EQ(front->UnitUID(), -1);
    // The server turns down the next change, so the tap must leave first on the back card. Confirm
    // then closes the message about it.
    RefuseNext("WorldRaidChangeUnitReq");
    Tap(back->Object());
    EXPECT_EQ(back->UnitUID(), first);
    Press("Confirm");

    // An empty card takes the very hero that is dropped on it.
    SimulatedInput::Drag(SimulatedInput::CenterOf(back->Object()), SimulatedInput::CenterOf(front->Object()));
    Settle();
    EXPECT_EQ(front->UnitUID(), first);
    EXPECT_EQ(back->UnitUID(), -1);

    // Whoever is ready is refused before he is offered a hero's saved equipment.
    BMUserInfo::State().worldRaidInfo->SetRoomHostUserAccount(bob.accountID);
    BMUserInfo::State().worldRaidInfo->GetRoomUserInfo()->GameRoomReady = true;
    Press("SaveEquipOn");
    Tap(Scene::Root().GetBelow<UnitProfileScrollView>()->item.front()->Object());
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_WorldRaidCantChangeTeamUnit))));
    Press("Confirm");
    BMUserInfo::State().worldRaidInfo->SetRoomHostUserAccount(ownID);
    BMUserInfo::State().worldRaidInfo->GetRoomUserInfo()->GameRoomReady = false;

    const auto theirs = Card(EUnitPosition::EFront_2);
    // The empty lists leave Bob without heroes, and his card on the player's screen must follow.
    bob.match.WorldRaidChangeUnitReq(bob.accountID, Room().RoomIndex, {}, {});
    EXPECT_EQ(bob.Flush(), 0);
    Settle();
    EXPECT_EQ(theirs->UnitUID(), -1);
    LetBobBeReady(true, /*inGameRoom=*/true);
    EXPECT_FALSE(IsUsable("StartBtn")); // a place is free
}

TEST_F(WorldRaidRooms, AChangeThatIsUnderWayIsNotUndoneByBeingReady)
{
    EnterBobsRoom();
    Press("ReadyBtn");
    bob.match.WorldRaidWaitRoomStartReq(bob.accountID, Room().RoomIndex, {}, {}, BMContents::GetWorldRaidDungeonID(Group, 2));
    EXPECT_EQ(bob.Flush(), 0);
    Settle();
    const auto front = Card(EUnitPosition::EFront_2), back = Card(EUnitPosition::EBack_2);
    const std::int64_t first = front->UnitUID();
    // The drag's reply takes 2 seconds and ReadyBtn is tapped after half a second, so the request
    // to be ready goes out while the change is still unanswered. The hero must end on the back
    // card, and the party record must agree with what the card shows.
    servers.DelayReplies(2);
    SimulatedInput::Drag(SimulatedInput::CenterOf(front->Object()), SimulatedInput::CenterOf(back->Object()));
    Pass(0.5);
    SimulatedInput::TapNamed("ReadyBtn");
    Pass(5);
    Settle();
    EXPECT_EQ(back->UnitUID(), first);
    const auto own = BMUserInfo::State().worldRaidInfo->GetRoomUserInfo();
    EXPECT_EQ(FindBy(own->vecPartyInfo, &BRPartyInfo::UnitUID, first)->SlotIndex, ToInt(back->position));
}

TEST_F(WorldRaidRooms, WhenTheTimeIsUpTheBattleBeginsWithWhoIsThere)
{
    EnterGameRoomAsHost();
    bob.atMatch->isAway = true;
    // Nobody presses start. After 130 seconds the room still waits, and 14 more, 144 in all, bring
    // the battle although Bob is away.
    Pass(130);
    EXPECT_EQ(Stage(), RaidStage::GameRoom);
    Pass(14);
    EXPECT_EQ(Stage(), RaidStage::Battle);
}

TEST_F(WorldRaidRooms, WhoLosesTheMatchServerComesBackToTheGameRoomButNotToTheWaitRoom)
{
    // Ends the player's visit at the match server from the server's side, then gives his client 8
    // seconds to notice and to come back.
    const auto loseLink = [this] {
        servers.Run([this] { Server::VisitorOf(ownID, Server::Service::Match)->SignOut(); });
        Pass(8);
        Settle();
    };
    EnterGameRoomAsHost();
    loseLink();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyTeamSetting);
    // A change made by Bob after the loss shows that news of the room reaches the player again,
    // and not just that his scene has stayed.
    bob.match.WorldRaidChangeUnitReq(bob.accountID, Room().RoomIndex, {}, {});
    EXPECT_EQ(bob.Flush(), 0);
    Settle();
    EXPECT_EQ(Card(EUnitPosition::EFront_2)->UnitUID(), -1);

    // The first room is left before another is made, so that the second loss happens in a wait
    // room.
    MatchServer::LeaveWorldRaidRoomReq(ownID, Room().RoomIndex);
    Create();
    Go(EWorldRaidPartyMatchSetting);
    loseLink();
    EXPECT_NE(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}

TEST_F(WorldRaidRooms, ABattleThatEndsWhileItsSceneIsBeingOpenedShowsTheRewardsAndNoFalseDefeat)
{
    const std::int32_t raid = BMContents::GetWorldRaidDungeonID(Group, 2);
    EnterBobsRoom();
    Press("ReadyBtn");
    bob.match.WorldRaidWaitRoomStartReq(bob.accountID, Room().RoomIndex, {}, {}, raid);
    EXPECT_EQ(bob.Flush(), 0);
    Settle();
    // Being ready in the wait room doesn't carry over, so the player presses again in the game
    // room.
    Press("ReadyBtn");

    // Must be subscribed before Bob starts the battle. It answers the first scene load after that,
    // and so the end of the battle arrives while the player's battle scene is still opening.
    BMScene::OnLoadStart().First().Subscribe(&lifetime, [&] {
        bob.game.WorldRaidGameEndReq(raid, {ownID}, 1, 5, 5, 5, 20, "");
        EXPECT_EQ(bob.Flush(), 0);
    });
    bob.game.WorldRaidGameStartReq(raid, {}, Room().RoomIndex);
    bob.match.WorldRaidGameRoomStartReq(bob.accountID, Room().RoomIndex, {}, {});
    EXPECT_EQ(bob.Flush(), 0);
    Settle();
    Pass(5);
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    Press("Collect");
    Press("Confirm");
    EXPECT_NE(BMScene::CurrentScene(), EWorldRaidMultyPlay);
}

TEST_F(WorldRaidRooms, ARoomWhoseRaidTheTablesLackCanBeLeft)
{
    Create();
    // Set before the scene opens, so that the screen is built from a group for which the tables
    // have no raid. Going back must work all the same.
    BMUserInfo::State().worldRaidInfo->room->GroupID = 99;
    Go(EWorldRaidPartyMatchSetting);
    PressBack();
    Settle();
    EXPECT_NE(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
}
