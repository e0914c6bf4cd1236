/*
 * Has Ann and Bob fight world raids together and checks that both are paid once and see the same
 * battle, whatever happens to their links. BeginRaid opens a room on the server that is already in
 * battle and launches Ann, and SkipToBattle adds Bob as her ally. PlayToResult compares tickets
 * and kill records read from the server, so it can also judge a player whose client is gone. The
 * last test changes the host at moments drawn from a seed.
 */
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/world_raid.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/world_raid_battles.h"
#include "sample/server/match/raid_rooms.h"
#include "support/live_match_test.h"

#include <random>

using namespace Server;

namespace {

// The dungeon, the room and the kill record are all looked up by this group, so they have to share
// it.
constexpr std::int32_t Group = 1;

class LiveWorldRaid : public LiveMatchTest {
protected:
    struct Purse {
        std::int64_t tickets = 0;
        std::int64_t kills = 0;
    };

    // Ann signs in to a raid that has begun without her.
    void BeginRaid(const std::function<void(const Ref<RaidRoom>&)>& seatAlly)
    {
        // The room is filled before the launch, and the ally is seated before the stage turns to
        // Battle. The fixed seed gives the room the same random start in every run.
        servers.Run([&] {
            const std::int32_t dungeon = BMContents::GetWorldRaidDungeonID(Group, 2);
            const auto room = OpenRaidRoom(Group, WorldRaidOpenType::Private);
            SeatPlayer(room, ann->accountID);
            seatAlly(room);
            room->stage = RaidStage::Battle;
            room->info->DungeonID = dungeon;
            room->info->iRandomSeed = 7;
        });
        ann.Launch();
    }

    // Both do. Ann is the host.
    void SkipToBattle()
    {
        BeginRaid([this](const auto& room) { SeatPlayer(room, bob->accountID); });
        // With Bob gone, Ann is the one who can become host. He returns only after her first turn
        // has begun.
        bob.Quit();
        PlayUntil([&] { return ann->isHost && ann->turn == 1; });
        bob.Launch();
        PlayUntil([&] { return bob->turn >= 1 && !ann->isAlone; });
    }

    Purse PurseOf(const RemotePlayer& player)
    {
        Purse purse;
        // Tickets and kills belong to the visited account, so they are copied out before the visit
        // ends.
        servers.Run([&] {
            const Visit visit(player->accountID);
            purse = {BMUserInfo::GetResourceValue(ResourceType::WorldRaidTicket),
                     BMUserInfo::GetCollectionValue(CollectionType::WorldRaidMaxKillCount, Group)};
        });
        return purse;
    }

    // Call it before the raid is paid for, since the first reading is taken on entry. A raid
    // counts as finished here only when it is won, with result 1.
    void PlayToResult(std::initializer_list<const RemotePlayer*> present)
    {
        const std::array before{PurseOf(ann), PurseOf(bob)};
        PlayUntil([&] { return std::ranges::all_of(present, [](const auto* player) { return (*player)->result == 1; }); });
        const std::array after{PurseOf(ann), PurseOf(bob)};
        // Both pay one ticket, present or not: 5 and 3 become 4 and 2. Paid twice, the first would
        // stand at 3 and fail.
        for (std::size_t player : {0, 1})
            EXPECT_EQ(after[player].tickets, before[player].tickets - 1);
        EXPECT_EQ(after[0].kills, after[1].kills);
    }
};

} // namespace

TEST_F(LiveWorldRaid, TwoClientsMeetInARoomSeeTheSameBattleAreEachPaidOnceAndRaidAgain)
{
    using enum SceneType;
    // Used twice, so that the second call shows that both can set out again after a finished raid.
    const auto setOut = [this] {
        for (RemotePlayer* player : {&ann, &bob}) {
            PlayUntil([&] { return !(*player)->isChangingScene; });
            player->Open(EWorldRaidMain);
            Press(*player, "PartyPlayBtn");
        }
        PressUntil(ann, "PartyPlayRoomCreateBtn", [&] { return ann.Sees("CreateRoomBtn"); });
        PressUntil(ann, "CreateRoomBtn", [&] { return ann->scene == EWorldRaidPartyMatchSetting; });
        // Bob joins only when Ann is already in her room, so that there is a room for him to find.
        PressUntil(bob, "PratyPlayQuickJoinBtn", [&] { return bob->scene == EWorldRaidPartyMatchSetting; });
        Press(bob, "ReadyBtn");
        PressUntil(ann, "StartBtn", [&] { return ann->scene == EWorldRaidPartyTeamSetting; });
        PlayUntil([&] { return bob->scene == EWorldRaidPartyTeamSetting; });
        // Bob has to be ready on this screen too before Ann starts, just as in the room before it.
        Press(bob, "ReadyBtn");
        PressUntil(ann, "StartBtn", [&] { return ann->scene == EWorldRaidMultyPlay; });
    };
    setOut();
    PlayToResult({&ann, &bob});
    EXPECT_NE(ann->isHost, bob->isHost);
    ExpectTurnsAlike(5);
    for (RemotePlayer* player : {&ann, &bob})
        PlayUntil([&] {
            // Back is pressed only while the battle scene stands still. Pressed during a change,
            // it could land on the wrong screen.
            if ((*player)->scene == EWorldRaidMultyPlay && !(*player)->isChangingScene)
                player->PressBack();
            return (*player)->scene != EWorldRaidMultyPlay;
        });

    setOut();
    // Both have to be in the battle before Bob writes, or Ann could not read the line there.
    PlayUntil([&] { return ann->turn == 1 && bob->turn == 1; });
    Press(bob, "ChatBtn");
    Press(bob, "RaidInput");
    bob.Type("Charge!");
    Press(bob, "ChatSendBtn");
    PlayUntil([&] { return ann.Reads("Charge!"); });
    bob.PressBack();
    PlayUntil([&] { return !bob.Sees("RaidInput"); });
}

TEST_F(LiveWorldRaid, WhoeverIsKilledOrCutOffComesBackToTheSameBattle)
{
    SkipToBattle();
    PlayUntil([&] { return ann->turn == 1 && !ann->isControlOpen; });
    ann.Launch();
    PlayUntilBothAreInStepAgain();
    EXPECT_TRUE(bob->isHost);

    CutMatchLinks(1);
    PlayUntilBothAreInStepAgain();

    // The host is killed between his end packet and his report, which the other then makes.
    RemotePlayer& host = ann->isHost ? ann : bob;
    // The roles are looked up now, because the restart and the cut above may have moved them. As
    // references they keep naming the same two players after the host has quit.
    RemotePlayer& guest = ann->isHost ? bob : ann;
    PlayUntil([&] { return guest->hasEnded; });
    host.Quit();
    // The guest has seen the end, but the raid is not yet paid for, so the first reading of the
    // purses still holds both tickets.
    PlayToResult({&guest});

    // He learns from a letter what it has brought.
    servers.Run([&] {
        // The letter is looked for as the newest one in the killed host's account. It has to carry
        // rewards, not just the subject.
        const Visit visit(host->accountID);
        const auto letter = BMUserInfo::State().PostInfo.Values().back()->post;
        EXPECT_EQ(letter->Subjects, fmt::format("StringID {}", "servers.lateRewards"_text));
        EXPECT_FALSE(letter->vecRewardInfo.empty());
    });
}

TEST_F(LiveWorldRaid, WhoFightsBesideTheComputerGoesOnWhenHisLinkBreaks)
{
    // The ally is a neighbour whose user is marked offline, so no second client takes part.
    BeginRaid([](const auto& room) {
        SeatNeighbour(room, NeighbourIDs().front());
        room->seats.back()->user->bOffline = true;
    });
    PlayUntil([&] { return ann->turn == 3; });
    CutMatchLinks(1);
    // The name is checked before the counter, so other calls do not use it up. The first question
    // about the play state finds 1 and is refused; later ones find 0 or less and pass, so Ann gets
    // on only by asking again.
    servers.gate = [refusals = 1](const CallInfo& call) mutable -> std::optional<std::int32_t> {
        const bool isAsked = call.name == std::string_view("CheckWorldRaidPlayStateReq");
        return isAsked && refusals-- > 0 ? std::optional(NotAllowed) : std::nullopt;
    };
    // A turn below 3 would mean that the raid had begun anew; it ends the wait so that the next
    // line reports it.
    PlayUntil([&] { return ann->turn < 3 || ann->turn == 8; });
    EXPECT_EQ(ann->turn, 8);
    servers.Run([&] { EXPECT_FALSE(RaidRoomOf(ann->accountID)->SeatOf(ann->accountID)->isAway); });
}

// The moments follow from the seed: --gtest_shuffle --gtest_repeat=50 tries others.
TEST_F(LiveWorldRaid, TheHostMayChangeAtAnyMoment)
{
    // Without shuffling the seed is 1, so an ordinary run draws the same moments each time.
    const int seed = GTEST_FLAG_GET(shuffle) ? testing::UnitTest::GetInstance()->random_seed() : 1;
    std::mt19937 chance(static_cast<std::uint32_t>(seed));
    const auto below = [&](std::uint32_t limit) { return int(chance() % limit); };
    SkipToBattle();
    for (int change = 0; change < 3; ++change) {
        // Draws 0 to 39. With 0 the wait ends at its first check, with 39 at its fortieth.
        int frames = below(40);
        PlayUntil([&] { return --frames < 0; });
        // Looked up anew in each round, since the round before has handed the battle over.
        RemotePlayer& host = ann->isHost ? ann : bob;
        const RemotePlayer& guest = ann->isHost ? bob : ann;
        SCOPED_TRACE(fmt::format("change {}, in turn {}", change, host->turn));
        // Half of the draws restart the host and the others freeze him, so both ways of losing him
        // are tried.
        if (below(2) == 0)
            host.Launch();
        else
            frozen = &host;
        // The raid may be won before the guest takes over, and without the second condition the
        // wait would have nothing left to end it.
        PlayUntil([&] { return guest->isHost || guest->result == 1; });
        frozen = nullptr;
    }
    PlayToResult({&ann, &bob});
}
