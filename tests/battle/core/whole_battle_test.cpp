/*
 * Plays battles from start to end and compares what they send. A recording route keeps the
 * packets, and their digest must be the same for one seed however the battle is run: skipped
 * without frames, shown through a slow view, or hurried along by the player. The records are then
 * fed to a second battle, whose turns must match those watched in the first.
 */
#include "battle/core/battle_end.h"
#include "battle/core/battle_setup.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/steps/replay_route.h"
#include "data/player/battles/battle_random.h"
#include "support/battle_test.h"
#include "support/random_kits.h"
#include "support/world_test.h"

using namespace ProvingGround;

namespace {

// Takes a frame for everything.
class SlowView final : public BattleView {
public:
    Sequence MapLoading() override { return OneFrame(); }
    Sequence InitObjectUnits(UnitList) override { return OneFrame(); }
    Sequence DungeonStartSequence() override { return OneFrame(); }
    Sequence NextWaveAni(std::int32_t, bool) override { return OneFrame(); }
    Sequence Rest(float) override { return OneFrame(); }
    Sequence Wait(float) override { return OneFrame(); }
    Sequence SyncUnitActionPart(Ref<PlaySkillActionPacket>, Ref<PlayTargetSkillPartPacket>) override
    {
        // The flag is read and cleared when the call is made, so just one action part fails and
        // the later ones run normally.
        return OneFrame(std::exchange(failsOnce, false));
    }

    bool failsOnce = false;

private:
    static Sequence OneFrame(bool fails = false)
    {
        // The wait comes before the throw, so the error strikes in the middle of a motion and not
        // at the call that starts it.
        co_await NextFrame();
        if (fails)
            throw std::runtime_error("the motion is broken");
    }
};

class WholeBattle : public BattleTest {
protected:
    // Runs without a view or frames, which gives the plain result that shown battles are measured
    // against.
    static std::uint32_t DigestOfSkipped(const PlainBattle& fight)
    {
        const auto skipped = fight.Begin(std::make_unique<RecordingRoute>());
        SkipRestOfBattle(*skipped);
        PlayWithoutFrames(*skipped);
        EXPECT_TRUE(skipped->hasEnded);
        return DigestOf(RecordOf(*skipped));
    }

    // Shows the battle on auto, and calls the player in each frame. Answers the frames that it has taken.
    int Show(const std::function<void(int frame)>& player)
    {
        battle = Fight().Begin(std::make_unique<RecordingRoute>(), view);
        // Control is answered by the auto player each time it is offered; without this the battle
        // would wait for input.
        battle->OnOfferControl.Subscribe(battle.get(), [this] { AutoPlayMyTeam(*battle); });
        int frame = 0;
        // The limit of 5000 frames turns a battle that hangs into a failed check.
        for (; !battle->hasEnded && !battle->IsClosed() && frame < 5000; ++frame) {
            // The player acts before the frame's queued steps, so an action in frame 0 comes ahead
            // of the first step that this loop plays.
            player(frame);
            PlayQueuedSteps(*battle);
            Frames();
        }
        return frame;
    }

    SlowView view;
};

} // namespace

TEST_F(WholeBattle, TheSameSeedGivesTheSamePacketsWhateverWasPlayedBefore)
{
    EXPECT_EQ(DigestOfSkipped(Fight()), Digest);
    // Another seed must differ, or a digest that ignores its input would pass.
    EXPECT_NE(DigestOfSkipped(Fight(1)), Digest);
    // A battle with other heroes in between would reveal state carried over into the next one.
    Begin({.dungeonID = DungeonID, .heroes = {Rogue, Mage}, .level = 1});
    PlayTurn();
    EXPECT_EQ(DigestOfSkipped(Fight()), Digest);
}

TEST_F(WholeBattle, ShownItGivesThemTooWheneverThePlayerSkipsOrPressesAuto)
{
    // The undisturbed run also tells how many frames there are to try below.
    const int frames = Show([](int) {});
    EXPECT_EQ(DigestOf(RecordOf(*battle)), Digest);
    EXPECT_EQ(battle->currentWave, 2);

    // Tries each frame from 0 to 12, then every 37th: 49, 86 and so on, since the start has the
    // most different steps packed together.
    for (int skipAt = 0; skipAt < frames; skipAt += skipAt < 12 ? 1 : 37) {
        Show([&](int frame) {
            // Auto is on in frames 0, 3, 6 and off in the two between, so it changes all through
            // the battle.
            UpdateAuto(*battle, frame % 3 == 0);
            if (frame == skipAt)
                SkipRestOfBattle(*battle);
        });
        EXPECT_EQ(DigestOf(RecordOf(*battle)), Digest) << "skipped in frame " << skipAt;
    }
}

TEST_F(WholeBattle, AnErrorOfTheViewLosesNoPart)
{
    view.failsOnce = true;
    Show([](int) {});
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("the motion is broken")));
    EXPECT_EQ(DigestOf(RecordOf(*battle)), Digest);
}

TEST_F(WholeBattle, GivingUpOrLeavingInAnyFrameEndsItOnce)
{
    for (int at = 0; at < 60; ++at) {
        int ends = 0;
        Show([&](int frame) {
            if (frame != at)
                return;
            // If the battle were over before this frame, nobody would subscribe and the count
            // would stay 0, so the 60 frames tried must fit into its length.
            battle->OnEnd.Subscribe(battle.get(), [&] { ++ends; });
            battle->repeatStatus = ERepeatStatus::Repeat;
            // The second call must change nothing: one end is counted, not two.
            GiveUp(*battle);
            GiveUp(*battle);
        });
        // Twenty more frames give steps left behind a chance to run and end the battle again.
        for (int more = 0; more < 20; ++more, Frames())
            PlayQueuedSteps(*battle);
        EXPECT_EQ(ends, 1) << at;
        EXPECT_EQ(battle->dungeonClear, DungeonClear::GivenUp) << at;
        EXPECT_EQ(battle->repeatStatus, ERepeatStatus::RepeatStop);
        EXPECT_FALSE(battle->isControlOpen || battle->steps.current.IsRunning()) << at;

        std::size_t sent = 0;
        Show([&](int frame) {
            // Noted before closing. The rest of that frame still plays queued steps, and the five
            // after it run too, yet the record may not grow.
            sent = RecordOf(*battle).size();
            if (frame == at)
                battle->Close();
        });
        Frames(5);
        EXPECT_EQ(RecordOf(*battle).size(), sent) << at;
    }
}

TEST_F(WholeBattle, AReplayBeginsEveryTurnAsTheBattleDidAndStopsAtASpoiledPacket)
{
    for (std::int32_t seed = 0; seed < 5; ++seed) {
        battle = Fight(seed).Begin(std::make_unique<RecordingRoute>());
        // Has to be attached before anything is played, or the first turns would be missed.
        const auto turns = WatchTurns(*battle);
        SkipRestOfBattle(*battle);
        PlayWithoutFrames(*battle);
        auto record = RecordOf(*battle);
        EXPECT_EQ(Replay(Fight(seed), record), *turns);

        // Shortens the packet in the middle of the record. The replay must then show fewer turns,
        // and those it shows must equal the beginning of the real ones.
        record[record.size() / 2].data.pop_back();
        const auto seen = Replay(Fight(seed), record);
        EXPECT_LT(seen.size(), turns->size());
        EXPECT_TRUE(std::equal(seen.begin(), seen.end(), turns->begin()));
    }
}

using SampleBattle = WorldTest;

TEST_F(SampleBattle, EveryStoryStageIsPlayedToItsEndAndReplayed)
{
    const auto isStoryStage = [](const DungeonData& row) {
        return row.modeType == ContentsType::Dungeon && !row.monsterList.empty();
    };
    for (const auto& dungeon : BMContents::DungeonsWhere(isStoryStage)) {
        // Spreads the stages over six teams of four. Dungeon 45001 gives 45001 % 6 = 1, so first
        // is 5 and the heroes are 5 to 8; the highest ID used is 24.
        const std::int32_t first = 1 + dungeon->dungeon_ID % 6 * 4;
        const PlainBattle fight{.dungeonID = dungeon->dungeon_ID, .heroes = {first, first + 1, first + 2, first + 3}};
        const auto battle = fight.Begin(std::make_unique<RecordingRoute>());
        const auto turns = WatchTurns(*battle);
        // The steps are then driven by hand instead of with PlayWithoutFrames, so that the loop
        // can give up between them, and only while the route waits for a turn's start.
        SkipRestOfBattle(*battle);
        // Without a turn limit, a team that only heals can hold out for ever.
        while (PlayQueuedSteps(*battle))
            if (battle->currentTurn > 20 && battle->route->waitPacketState == PlayPacketClassType::EStartBtnSyncInfo)
                GiveUp(*battle);
        ASSERT_TRUE(battle->hasEnded) << fight.dungeonID;
        EXPECT_EQ(Replay(fight, RecordOf(*battle)), *turns) << fight.dungeonID;
    }
}

TEST_F(SampleBattle, WhateverTheSkillsDoTheirPacketsTellAnotherClient)
{
    const auto play = [](std::int32_t seed, std::unique_ptr<StepRoute> route) {
        // Seeding comes first, since host and replay must begin from the same random state.
        BMUserInfo::initPlayRand(seed);
        auto battle = std::make_unique<Battle>(std::make_unique<KitsWithSP>(seed, 8), std::move(route));
        const auto turns = WatchTurns(*battle);
        InitScene(*battle);
        SkipRestOfBattle(*battle);
        RM_PlayGameInfoLoading(*battle);
        PlayWithoutFrames(*battle);
        // The battle is handed back with its turns because the host's record is read from it
        // afterwards.
        return std::pair(std::move(battle), *turns);
    };
    for (std::int32_t seed = 100; seed < 130; ++seed) {
        const auto [host, turns] = play(seed, std::make_unique<RecordingRoute>());
        const auto seen = play(seed, std::make_unique<ReplayRoute>(RecordOf(*host))).second;
        // Stops at the first turn that differs. If the replay ended early there is no such turn to
        // print, so its warnings stand in and explain the failure.
        const auto [told, computed] = std::ranges::mismatch(seen, turns);
        if (computed != turns.end())
            EXPECT_EQ(told == seen.end() ? testing::PrintToString(TakeWarnings()) : *told, *computed) << "seed " << seed;
    }
}
