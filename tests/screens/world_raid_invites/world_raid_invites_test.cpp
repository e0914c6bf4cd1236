/*
 * Follows invitations to a world raid room in both directions, between the player and a rival
 * called bob. In one, the player opens a room and invites from the list of friends and guild
 * members; in the other, the server tells him of bob's room and a message slides in that can be
 * accepted for a limited time. Steps on bob's side run directly on the sample server, and the
 * tests then wait for the notices to reach the client. The results are read from WorldRaidInfo,
 * the popups and the current scene.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "content/assets/asset.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/social/friends.h"
#include "data/rules/modes/world_raid.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/guild.h"
#include "net/session/br_net_match_server.h"
#include "net/session/world_raid_invite_info.h"
#include "sample/server/core/handler.h"
#include "sample/server/match/raid_rooms.h"
#include "screens/world_raid_invites/world_raid_friend_scroll_view.h"
#include "server/notices.h"
#include "support/game_test.h"
#include "support/rival.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using enum SceneType;

namespace {

// The raid for which the rooms are opened. OpenParties has to count victories in this same one, or
// accepting would be refused.
constexpr std::int32_t Group = 1;

// Works on the account for which the server is acting, so the fixture runs it once for the player
// and once as bob.
void OpenParties()
{
    Server::CountUpTo(CollectionType::WorldRaidMaxKillCount, Group, 100);
}

class WorldRaidInvites : public GameTest {
protected:
    WorldRaidInvites()
    {
        Arrange(OpenParties);
        servers.Run([this] { Server::As(bob.accountID, OpenParties); });
        // The handler is empty because only the created object is wanted.
        BMAsset::InstantiateAsObservable("common", "BMNotification").Subscribe(&Owner::Program(), [] {});
        Go(EWorldScene);
        ownID = BMUserInfo::State().AccountID;
        bob.atMatch->accountID = bob.accountID; // or he would lose his place
    }

    static BRNetMatchServer& Match() { return BRNetMatchServer::Instance(); }
    static WorldRaidInfo& Raid() { return *BMUserInfo::State().worldRaidInfo; }

    // The order matters: the link must stand before the room is asked for, and the room must be
    // there before its scene is opened.
    void OpenRoom()
    {
        Match().Connect();
        servers.AwaitReplies();
        CreateWorldRaidRoom(Group, WorldRaidOpenType::Private);
        servers.AwaitReplies();
        Go(EWorldRaidPartyMatchSetting);
    }

    // Bob's room, to which he has invited the player.
    void BeInvited()
    {
        // The player's place is kept free before he is told, so that he finds it when he accepts.
        // The index is stored first because the notice carries it. The name contains markup on
        // purpose: it has to appear letter by letter.
        servers.Run([this] {
            const auto room = Server::OpenRaidRoom(Group, WorldRaidOpenType::Private);
            Server::SeatPlayer(room, bob.accountID);
            Server::KeepSeatFree(*room, ownID);
            roomIndex = room->info->RoomIndex;
            Server::Tell(ownID).InviteFriendWorldRaidNot(roomIndex, "Bob <b>", Group);
        });
        servers.AwaitReplies();
        // Gives the message time to slide in, so each call adds a second to the age of earlier
        // invitations.
        Pass(1);
    }

    Rival bob{servers};
    std::int32_t ownID = -1;
    std::int64_t roomIndex = -1;
};

TEST_F(WorldRaidInvites, AFriendWhoIsOnlineIsInvitedAndComes)
{
    // Bob was away when the player's guild was last asked for.
    BMUserInfo::State().GuildInfo->vecMember = {Ref<BRGuildMember>::Of({.AccountID = bob.accountID, .ConnectState = 1})};
    // Taken from the friends on both sides, this neighbour could appear in the list only as a
    // member of the guild, which is what the check on the applicant needs.
    const auto part = [] { BMUserInfo::State().Friends.Remove(Server::NeighbourIDs().at(3)); }; // he is online
    part();
    OnServer(part);
    OpenRoom();
    Press("Facts/InviteBtn");
    const auto shown = ShownTexts();
    // The comparison turns the state into a number: a friend who is online must appear exactly
    // once, any other not at all.
    for (const auto& other : BMUserInfo::GetFriendList(BRFriendInfo::TYPE::Friend))
        EXPECT_EQ(std::ranges::count(shown, other->Nickname), other->State == ToInt(BRFriendInfo::STATE::Online))
            << other->Nickname;

    // Who has only applied is not yet a member.
    EXPECT_THAT(shown, Contains(HasSubstr(std::to_string(bob.accountID))));
    const auto applicant =
        FindBy(BMUserInfo::State().GuildInfo->vecMember, &BRGuildMember::AccountID, Server::NeighbourIDs().at(3));
    // Makes sure that the applicant is online, so that his absence from the list can only come
    // from his not being a member yet.
    ASSERT_EQ(std::pair(applicant->MemberState, applicant->ConnectState),
              std::pair(ToInt(BRGuildMember::EMEMBER_STATE::GUILD_WAIT_MEMBER), 0));
    EXPECT_THAT(shown, Not(Contains(applicant->NickName)));

    Press("Guest/InviteBtn");
    ASSERT_EQ(Raid().GetPlayerCount(), 2);
    EXPECT_FALSE(IsOpen("PopupboxWorldRaidFriends"_popup));
    EXPECT_TRUE(IsShown("StartBtn"));
}

TEST_F(WorldRaidInvites, AnInvitationGoesByBeforeTheNextAlsoInAListDrawnAnew)
{
    OpenRoom();
    Press("Facts/InviteBtn");
    // Looked up at each call, since drawing the list anew may put another button in the place of
    // the one held before.
    const auto invited = [] { return Scene::Root().GetBelow<WorldRaidFriendScrollView>()->item.front()->inviteBtn; };
    const Vec2 point = SimulatedInput::CenterOf(invited()->Object());
    SimulatedInput::Down(point);
    GameServer::GetGuildInfoReq(); // whose answer draws the list anew under the finger
    Settle();
    // Keeps the answer to the invitation away, so the button is seen locked by the press itself.
    servers.DelayReplies(1000);
    SimulatedInput::Up(point);
    Pass(0.5);
    EXPECT_FALSE(invited()->IsUsable());

    SimulatedInput::PressKey(Key::Escape);
    Pass(0.5);
    // Opens the list a second time. The button must still be locked, so the waiting time cannot
    // belong to the popup alone; 20 more seconds end it.
    EXPECT_TRUE(SimulatedInput::TapNamed("Facts/InviteBtn"));
    Pass(1);
    EXPECT_FALSE(invited()->IsUsable());
    Pass(20);
    EXPECT_TRUE(invited()->IsUsable());
}

TEST_F(WorldRaidInvites, AnInvitationSlidesAwayUnlessItIsAccepted)
{
    BeInvited();
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Bob <b>")));
    Pass(21);
    EXPECT_FALSE(IsOpen("PopupboxWorldRaidInviteMessage"_popup));

    // Each of two has its own time. Accepted as it slides out, it still leads into the room.
    BeInvited();
    BeInvited();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 2);
    // With the second that passes in each BeInvited, the two are now at least 21.7 and 20.7
    // seconds old. roomIndex is that of the later one, so it is the later invitation that must
    // lead into its room.
    Pass(19.7);
    Press("AccpetBtn");
    Pass(3);
    EXPECT_EQ(BMScene::CurrentScene(), EWorldRaidPartyMatchSetting);
    EXPECT_EQ(Raid().RoomIndex(), roomIndex);
    EXPECT_EQ(Raid().GetPlayerCount(), 2);
}

TEST_F(WorldRaidInvites, NobodyJoinsARoomThatHeHasNotAccepted)
{
    BeInvited();
    // A link to the match server alone must not seat the player, although a place is being kept
    // for him.
    Match().Connect();
    Settle();
    EXPECT_EQ(Raid().RoomIndex(), -1);

    // The room has gone meanwhile.
    servers.Run([this] { Server::LeaveRaidRoom(Server::RaidRoomOf(bob.accountID), bob.accountID); });
    // The room has ended, so accepting brings a message, and closing it must take the invitation
    // away as well.
    Press("AccpetBtn");
    Press("Confirm");
    Pass(1);
    EXPECT_FALSE(IsOpen("PopupboxWorldRaidInviteMessage"_popup));
    EXPECT_EQ(BMScene::CurrentScene(), EWorldScene);
}

TEST_F(WorldRaidInvites, OfTwoAcceptedAtOnceTheFirstGoesAndTheSecondCounts)
{
    BeInvited();
    BeInvited();
    // Without an answer from the servers the first acceptance is still open when the second button
    // is pressed in the same loop.
    servers.SetReachable(false);
    // Both buttons bear the same name, so they are picked out of all buttons instead of being
    // looked up by it.
    for (const auto& invitation : Scene::Root().GetAllBelow<Button>())
        if (invitation->Object()->name == "AccpetBtn")
            invitation->Press();
    Pass(2);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    servers.SetReachable(true);
}

TEST_F(WorldRaidInvites, WhoCannotPayOrHasNotWonTheRaidAloneStaysOutside)
{
    BeInvited();
    const auto fee = BMUserInfo::GetResourceInfo(*BMContents::GetWorldRaidDungeonJoinCost(Group));
    // Empties the fee in the client's record and keeps the old amount. It is put back before the
    // second attempt, so that the missing victory is then the one reason for refusal.
    const std::int64_t held = std::exchange(fee->Value1, 0);
    Press("AccpetBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_NotEnoughWorldRaidDungeonJoinCost))));
    Press("Confirm");
    fee->Value1 = held;

    BMUserInfo::State().DataCollection = {};
    // The invitation has outlived the first refusal and can be accepted again.
    Press("AccpetBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_WorldRaidClearPreviousDungeon))));
    EXPECT_EQ(Raid().RoomIndex(), -1);
}

TEST_F(WorldRaidInvites, TheHostCanRemoveTheOtherFromHisCard)
{
    OpenRoom();
    // Seats bob without an invitation, as the test is about the card of a player who is already
    // there.
    servers.Run([this] { Server::SeatPlayer(Server::RaidRoomOf(ownID), bob.accountID); });
    servers.AwaitReplies();
    Press("Player2/UserObj/PlayerBtn");
    Press("KickOutBtn");
    EXPECT_EQ(Raid().GetPlayerCount(), 1);
    EXPECT_FALSE(IsOpen("PopupboxWorldRaidUserInfo"_popup));

    servers.Run([this] { Server::SeatPlayer(Server::RaidRoomOf(ownID), bob.accountID); });
    Settle();
    // Changes the host in the client's record only. The button for removing bob must vanish with
    // that, as it belongs to the host.
    Raid().SetRoomHostUserAccount(bob.accountID);
    Press("Player2/UserObj/PlayerBtn");
    EXPECT_FALSE(IsShown("KickOutBtn"));
    Press("UserInfoBtn");
    // The wider information takes the place of the card instead of opening on top of it.
    EXPECT_TRUE(IsOpen("PopupboxChatUserInfo"_popup) && !IsOpen("PopupboxWorldRaidUserInfo"_popup));
}

} // namespace
