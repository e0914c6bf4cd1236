/*
 * Has two clients, Ann and Bob, fight ranked arena battles against each other while they are
 * killed, cut off or frozen. SkipToBattle writes a battle that is about to begin into the server
 * and lets both sign in to it, which spares most tests the search and the bans. PlayToOneResult
 * then compares the server's records from before and after, so a result that is missing or counted
 * twice fails. The first test takes the whole way through the screens instead.
 */
#include "base/enums/battle/multy_play_state.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/world_arena_battle.h"
#include "sample/server/game/arena_standings.h"
#include "sample/server/game/world_arena.h"
#include "sample/server/match/arena_rooms.h"
#include "support/live_match_test.h"

using namespace Server;

namespace {

class LiveWorldArena : public LiveMatchTest {
protected:
    // Both sign in to a ranked battle that has not begun, with different heroes. Ann is its host.
    void SkipToBattle()
    {
        // Writes what the search and the bans would have left: a room at its battle stage, both
        // seats joined, and for each account its match and play state. No button is pressed
        // between the launch and the first turn, so the sign-in has to find all this in place.
        servers.Run([this] {
            // The second argument shifts the line-up, 0 for Ann and 3 for Bob, which gives them
            // different heroes.
            const auto teamOf = [](std::int32_t id, std::size_t firstHero) {
                return As(id, [&] { return Examples::WorldArenaLineUp(firstHero); });
            };
            const auto room = OpenArenaRoom(teamOf(ann->accountID, 0), teamOf(bob->accountID, 3));
            room->stage = ArenaStage::Battle;
            for (ArenaSeat& seat : room->seats) {
                // Own and State name no account; the visit decides whose data they reach, and it
                // ends with each round of the loop.
                const Visit visit(seat.accountID);
                seat.hasJoined = true;
                *Own<WorldArenaMatch>() = {room->OpponentOf(seat.accountID).accountID, room->index, true, true};
                State().brPlayState = Ref<BRPlayState>::Of({.iModeID = ToInt(ContentsType::WorldArena),
                                                            .iPlayState = ToInt(MultyPlayState::ProcessPlaying),
                                                            .RoomIndex = room->index});
            }
        });
        ann.Launch();
        // Bob stays away until Ann is host and in turn 1. If both launched together, either could
        // become the host, and the tests rely on Ann.
        bob.Quit();
        PlayUntil([&] { return ann->isHost && ann->turn == 1; });
        bob.Launch();
        PlayUntil([&] { return bob->turn >= 1 && !ann->isAlone; });
    }

    void GiveUp(RemotePlayer& player)
    {
        Press(player, "pauseBtn");
        Press(player, "Yes");
    }

    // The wins and losses that the server has counted for him.
    std::pair<int, int> RecordOf(const RemotePlayer& player)
    {
        std::pair<int, int> record;
        // The standing is read inside the server's run and under a visit, since StandingIn is told
        // only the kind of arena.
        servers.Run([&] {
            const Visit visit(player->accountID);
            record = {StandingIn(ArenaKind::WorldArena)->iWinCount, StandingIn(ArenaKind::WorldArena)->iLoseCount};
        });
        return record;
    }

    // Plays until the players have their results, and expects that one has been counted for each. Answers whether Ann has won.
    bool PlayToOneResult(std::initializer_list<const RemotePlayer*> present, const std::function<void()>& first = [] {})
    {
        // Both records are taken before first runs, because first may itself end the battle, as a
        // surrender does.
        const auto annBefore = RecordOf(ann), bobBefore = RecordOf(bob);
        first();
        PlayUntil([&] { return std::ranges::all_of(present, [](const auto* player) { return (*player)->result != -1; }); });
        // One win for one and one loss for the other is all that fits. From 10-4 and 7-7, a
        // victory of Ann gives annWins 1 and expects 11-4 and 7-8. Counted twice, annWins would be
        // 2 and her losses expected at 3, which fails. With nothing counted, annWins is 0 and a
        // fifth loss is missed.
        const int annWins = RecordOf(ann).first - annBefore.first;
        EXPECT_EQ(RecordOf(ann), std::pair(annBefore.first + annWins, annBefore.second + 1 - annWins));
        EXPECT_EQ(RecordOf(bob), std::pair(bobBefore.first + 1 - annWins, bobBefore.second + annWins));
        // A client's result is -1 until it is known, then 1 for a win and 0 for a loss. Only those
        // present are asked, while the records above are checked for both.
        for (const auto* player : present)
            EXPECT_EQ((*player)->result, player == &ann ? annWins : 1 - annWins);
        return annWins == 1;
    }
};

} // namespace

TEST_F(LiveWorldArena, TwoClientsSearchMeetBanPickAndFightToTheSameEnd)
{
    for (RemotePlayer* player : {&ann, &bob}) {
        PlayUntil([&] { return !(*player)->isChangingScene; });
        player->EnterWorldArena();
        Press(*player, "RankingMatchBtn");
    }
    Press(ann, "StartPvPBtn");
    Press(bob, "StartPvPBtn");

    // Bob leaves his choices to the countdowns.
    for (const auto& [view, card] : {std::pair("FirstBan", "Card1"), {"Protection", "Card4"}, {"SecondBan", "Card5"}}) {
        // Each view is awaited before its card is pressed, as the one before it lasts until Bob's
        // countdown has run out.
        PlayUntil([&] { return ann.Sees(view); });
        Press(ann, card);
        Press(ann, "ConfirmBtn");
    }
    for (RemotePlayer* player : {&ann, &bob}) {
        PlayUntil([&] { return player->Sees("LineUp"); });
        Press(*player, "ConfirmBtn");
    }

    PlayToOneResult({&ann, &bob});
    EXPECT_NE(ann->isHost, bob->isHost);
    EXPECT_EQ(ann.turns.size(), bob.turns.size());
    ExpectTurnsAlike(2);
    for (RemotePlayer* player : {&ann, &bob})
        PlayUntil([&] {
            // The press is repeated until the entrance is reached, but held back while a scene is
            // changing or once the battle scene is left.
            if ((*player)->scene == SceneType::EWorldArenaPlay && !(*player)->isChangingScene)
                player->PressBack();
            return (*player)->scene == SceneType::EWorldArenaEntrance;
        });
}

TEST_F(LiveWorldArena, WhoeverIsKilledOrCutOffComesBackAndBothPlayToOneEnd)
{
    areIdle = true;
    SkipToBattle();
    PlayUntil([&] { return ann->turn == 1 && !ann->isControlOpen; });
    // Launching a client that is already running stands for a kill and a return. Bob is host
    // afterwards, since he stayed in the battle.
    ann.Launch();
    PlayUntilBothAreInStepAgain();
    EXPECT_TRUE(bob->isHost);

    CutMatchLinks(1);
    PlayUntilBothAreInStepAgain();

    // With both gone nobody has the battle, and it begins anew.
    CutMatchLinks(2);
    PlayUntilBothAreInStepAgain();
    areIdle = false;
    PlayToOneResult({&ann, &bob});
    ExpectTurnsAlike(1);
}

TEST_F(LiveWorldArena, WhoFightsOnAloneKeepsTheBattleAndHisVictory)
{
    areIdle = true;
    SkipToBattle();
    bob.Quit();
    PlayUntil([&] { return ann->isAlone; });
    const std::int32_t turn = ann->turn;
    CutMatchLinks(1);
    // A lower turn also ends the wait, so a battle that began anew fails at the next line at once.
    // From turn 1 the wait is for turn 3.
    PlayUntil([&] { return ann->turn < turn || ann->turn == turn + 2; });
    EXPECT_EQ(ann->turn, turn + 2);
    bob.Launch();
    PlayUntilBothAreInStepAgain();
    EXPECT_TRUE(ann->isHost);

    // The first report of the end is lost.
    areIdle = false;
    bob.Quit();
    // Only calls named EndWorldArenaReq reach the counter. The first finds 1, loses its caller's
    // link and is refused; the second finds 0 and goes through, so the result depends on Ann
    // reporting again.
    servers.gate = [this, losses = 1](const CallInfo& call) mutable -> std::optional<std::int32_t> {
        if (call.service != Service::Game || call.name != std::string_view("EndWorldArenaReq") || losses-- == 0)
            return std::nullopt;
        servers.Of(Service::Game).Drop(servers.Of(Service::Game).Caller());
        return NotAllowed;
    };
    // Only Ann is waited for, yet Bob's record has to change as well although he has quit.
    PlayToOneResult({&ann});
}

TEST_F(LiveWorldArena, NobodyWaitsForOneWhoGivesUpLeavesOrFreezes)
{
    SkipToBattle();
    EXPECT_TRUE(PlayToOneResult({&ann, &bob}, [&] { GiveUp(bob); }));

    // The host is killed between his end packet and his report, which the other then makes.
    SkipToBattle();
    EXPECT_TRUE(PlayToOneResult({&bob}, [&] {
        GiveUp(bob);
        PlayUntil([&] { return bob->hasEnded; });
        ann.Quit();
    }));

    // A host who freezes is left behind, and hears of the result when he wakes.
    SkipToBattle();
    frozen = &ann;
    PlayUntil([&] { return bob->isAlone && bob->isHost; });
    EXPECT_TRUE(PlayToOneResult({&bob}, [&] { GiveUp(bob); }));
    frozen = nullptr;
    // She is woken only after the server has counted the result, so this shows that a late client
    // still learns of its victory.
    PlayUntil([&] { return ann->result == 1; });
}
