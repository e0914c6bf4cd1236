/*
 * Drives two remote clients, ann and bob, through a raid room by pressing named buttons and
 * waiting for what the clients then show. EnterLobby leads a player to the party screen, and Await
 * holds a test until a scene has opened, so that the next press meets the screen it is meant for.
 * One test follows the room to the battle's first turn although ann quits on the way; the other
 * follows an invitation, a chat, a removal and a second invitation.
 */
#include "base/records/social/br_friend_info.h"
#include "data/player/player_state.h"
#include "data/player/social/friends.h"
#include "sample/server/core/handler.h"
#include "support/live_match_test.h"

using enum SceneType;

// Ann opens a room, and Bob comes.
class LiveRaidRooms : public LiveMatchTest {
protected:
    void EnterLobby(RemotePlayer& player)
    {
        for (const auto& door : {"WorldButton", "WorldRaidBtn", "PartyPlayBtn"})
            Press(player, door);
    }

    void Await(RemotePlayer& player, SceneType scene)
    {
        // The scene's id alone is not enough, for the change to it may still be running.
        PlayUntil([&] { return player->scene == scene && !player->isChangingScene; });
    }
};

TEST_F(LiveRaidRooms, TwoClientsMeetChooseTheirHeroesAndSetOutEvenIfTheHostIsKilledMeanwhile)
{
    EnterLobby(ann);
    EnterLobby(bob);
    Press(ann, "PartyPlayRoomCreateBtn");
    Press(ann, "CreateRoomBtn");
    Await(ann, EWorldRaidPartyMatchSetting);
    Press(bob, "PratyPlayQuickJoinBtn");
    Press(bob, "ReadyBtn");
    PlayUntil([&] { return ann.Sees("RemainTimeObj"); });
    Press(ann, "StartBtn");
    Await(ann, EWorldRaidPartyTeamSetting);
    Await(bob, EWorldRaidPartyTeamSetting);

    ann.Quit();
    // Bob gets the host's button once ann is gone. She launches after that, so the last check
    // shows that he keeps the role when she returns.
    PlayUntil([&] { return bob.Sees("StartBtn"); });
    ann.Launch();
    Await(ann, EWorldRaidPartyTeamSetting);
    Press(ann, "ReadyBtn");
    PlayUntil([&] { return bob.Sees("ReadyImage"); }); // Ann's, who has the first place
    Press(bob, "StartBtn");
    PlayUntil([&] { return ann->turn == 1 && bob->turn == 1; });
    EXPECT_TRUE(bob->isHost && !ann->isHost);
}

TEST_F(LiveRaidRooms, AFriendIsInvitedTalksIsSentAwayAndComesAgain)
{
    // He outranks all whom Ann could ask, so his row is the first.
    servers.Run([&] {
        Server::As(bob->accountID, [] { BMUserInfo::State().Exp = 1'000'000'000; });
        Server::As(ann->accountID, [&] {
            BMUserInfo::AddFriend(
                Ref<BRFriendInfo>::Of({.AccountID = bob->accountID, .Type = ToInt(BRFriendInfo::TYPE::Friend)}));
        });
    });
    ann.Launch();
    EnterLobby(ann);
    PressUntil(ann, "PartyPlayRoomCreateBtn", [&] { return ann.Sees("CreateRoomBtn"); });
    Press(ann, "RoomOpenPrivateToggle");
    Press(ann, "CreateRoomBtn");
    Await(ann, EWorldRaidPartyMatchSetting);
    const auto bringBob = [&] {
        Press(ann, "Facts/InviteBtn");
        Press(ann, "Guest/InviteBtn");
        PressUntil(bob, "AccpetBtn", [&] { return bob->scene == EWorldRaidPartyMatchSetting; });
    };

    bringBob();
    Press(bob, "OpenChat");
    Press(bob, "ChatInput");
    bob.Type("Greetings");
    Press(bob, "ChatSendBtn");
    PlayUntil([&] { return ann.Reads("Greetings") && bob.Reads("Greetings"); });

    Press(ann, "Player2/UserObj/PlayerBtn");
    Press(ann, "KickOutBtn");
    Press(bob, "Confirm");
    // Bob must be out of the room before he is invited again: bringBob waits for his scene to be
    // the wait room, which would otherwise hold already.
    Await(bob, EMenu);
    bringBob();
    Press(bob, "ReadyBtn");
    PressUntil(ann, "StartBtn", [&] { return ann->scene == EWorldRaidPartyTeamSetting; });
    Await(bob, EWorldRaidPartyTeamSetting);
}
