#include "support/live_match_test.h"

using enum SceneType;

// Ann opens a room, and Bob finds it by himself.
class LiveRaidRooms : public LiveMatchTest {
protected:
    void EnterLobby(RemotePlayer& player)
    {
        for (const auto& door : {"WorldButton", "WorldRaidBtn", "PartyPlayBtn"})
            Press(player, door);
    }

    void Await(RemotePlayer& player, SceneType scene)
    {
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
    PlayUntil([&] { return bob.Sees("StartBtn"); });
    ann.Launch();
    Await(ann, EWorldRaidPartyTeamSetting);
    Press(ann, "ReadyBtn");
    PlayUntil([&] { return bob.Sees("ReadyImage"); }); // Ann's, who has the first place
    Press(bob, "StartBtn");
    PlayUntil([&] { return ann->turn == 1 && bob->turn == 1; });
    EXPECT_TRUE(bob->isHost && !ann->isHost);
}
