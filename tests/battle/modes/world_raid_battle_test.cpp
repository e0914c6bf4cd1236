/*
 * Checks the raid's rules on three levels: single verdicts asked of a battle without a scene,
 * whole battles played automatically without frames, and battles in the scene with the server's
 * payment. Begin() builds the battles of the first two kinds and StartAlone() enters the third
 * through a start request. Both rely on the dungeon selected in BMUserInfo, which the rules and
 * the tests read back later, so a selection has to precede the battle. Counters are often written
 * directly to reach a goal without playing up to it.
 */
#include "battle/core/battle_setup.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/world_raid_mode.h"
#include "battle/scene/hud/die_count_info.h"
#include "battle/steps/live_route.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/world_raid.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/world_raid.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/examples.h"
#include "sample/server/match/raid_rooms.h"
#include "sample/server/plain_battle.h"
#include "support/mode_test.h"

namespace {

// Keys of the records the tests look up: the kill record is kept by Group, the daily reward by
// DailyGroup.
constexpr std::int32_t Group = 1, DailyGroup = 2001;

std::int32_t Kills()
{
    return BMUserInfo::GetCollectionValue(CollectionType::WorldRaidMaxKillCount, Group);
}

std::int64_t Tickets()
{
    return BMUserInfo::GetResourceValue(ResourceType::WorldRaidTicket);
}

// The other player has left, so that his team is played here.
struct LonelyRoute : LiveRoute {
    // Both overrides are empty, so the live mode runs its rules here without sending packets or
    // snapshots to anybody.
    void Relay(Battle&, const PlayGamePacket&) override {}
    void OweSnapshot() override {}
};

class WorldRaid : public ModeTest {
protected:
    // Builds a battle without a scene, which the caller owns. The dungeon is selected before the
    // battle is constructed, and the random sequence is seeded before InitScene draws on it, so
    // that equal arguments give equal battles. A battle alone gets no route of its own, a live one
    // gets the silent route.
    std::unique_ptr<Battle> Begin(std::int32_t group, std::int32_t seed = 0, bool isLive = false)
    {
        Examples::Of(SceneType::EWorldRaidMultyPlay).front().prepare();
        BMUserInfo::SetContents(ContentsType::WorldRaid, BMContents::GetWorldRaidDungeonID(group, isLive ? 2 : 1));
        auto mode = isLive ? std::make_unique<LiveWorldRaidMode>() : std::make_unique<WorldRaidMode>();
        auto battle = std::make_unique<Battle>(std::move(mode), isLive ? std::make_unique<LonelyRoute>() : nullptr);
        BMUserInfo::initPlayRand(seed);
        InitScene(*battle);
        RM_PlayGameInfoLoading(*battle);
        PlayWithoutFrames(*battle);
        return battle;
    }

    static Battle& Fight() { return *BattleScene()->battle; }

    // The start request must be answered before the scene is entered, hence the wait between them.
    void StartAlone()
    {
        Examples::Of(SceneType::EWorldRaidSinglePlay).front().prepare();
        GameServer::WorldRaidGameStartReq(BMUserInfo::State().SelectDungeon, {}, -1);
        servers.AwaitReplies();
        Go(SceneType::EWorldRaidSinglePlay);
        PlayToControl();
    }
};

} // namespace

TEST_F(WorldRaid, ItsEndFollowsFromKillsWavesAndWhoIsLeft)
{
    enum Fallen { Nobody, Foes, Heroes };
    // Waves count from 0 and kills are the total of the battle, not of the wave. `expected` is the
    // verdict and `isOver` the battle's own flag. They are separate because NextWave is a verdict
    // that doesn't end the battle.
    struct Case {
        const char* what;
        bool isLive;
        std::int32_t group, wave, kills;
        Fallen fallen;
        std::int32_t expected;
        bool isOver;
    };
    using namespace DungeonClear;
    // Group 1 reaches its first goal with the fourth kill: at 3 the wave goes on, at 4 it ends.
    // The same fall of all heroes reads as GivenUp alone, Lost in company, and Won once wave 0 is
    // behind them.
    for (const Case& one : {
             Case{"a wave goes on below its goal", false, 1, 0, 3, Nobody, Undecided, false},
             Case{"its goal ends it, whoever lives", false, 1, 0, 4, Nobody, NextWave, false},
             Case{"fallen foes come back", false, 1, 0, 3, Foes, Undecided, false},
             Case{"a defeat alone counts as given up", false, 1, 0, 3, Heroes, GivenUp, true},
             Case{"a defeat in company is one", true, 1, 0, 3, Heroes, Lost, true},
             Case{"after the first goal nobody loses", true, 1, 1, 4, Heroes, Won, true},
             Case{"the last goal waits for the next turn", false, 1, 2, 15, Nobody, Undecided, false},
         }) {
        const auto battle = Begin(one.group, 0, one.isLive);
        battle->currentWave = one.wave;
        battle->currentEnemyDieCount = one.kills;
        // The |= keeps units that had already fallen as they are, and with Nobody it changes
        // nothing.
        for (const auto& unit : battle->unitScriptList)
            unit->isCalcDie |= (one.fallen == Foes && unit->IsEnermy()) || (one.fallen == Heroes && unit->IsAlly());
        EXPECT_EQ(battle->mode->CheckGameEnd(*battle), one.expected) << one.what;
        EXPECT_EQ(battle->checkGameEnd, one.isOver) << one.what;
    }
}

TEST_F(WorldRaid, TheLastGoalEndsItWithTheNextTurnButNotAtTheGate)
{
    // Each tuple holds the group, whether it is live, and whether the battle should be over. Group
    // 4 played alone is the one case that goes on after its last goal.
    for (const auto& [group, isLive, isOver] :
         {std::tuple(1, false, true), {1, true, true}, {4, false, false}, {4, true, true}}) {
        const auto battle = Begin(group, 0, isLive);
        battle->currentWave = BMContents::GetWorldRaidMaxWave(BMUserInfo::State().SelectDungeon);
        // The count is set to exactly the last wave's goal, the smallest number that may end the
        // battle. KillsToEnd returns an optional, which must hold a value for this wave.
        battle->currentEnemyDieCount = *WorldRaidMode::KillsToEnd(*battle, battle->currentWave);
        NextTrunSync turn;
        // A false return means that no next turn begins, so it has to go together with the Won
        // below.
        EXPECT_EQ(battle->mode->RM_PreNextTurnBegin(*battle, turn), !isOver) << group << isLive;
        EXPECT_EQ(battle->dungeonClear == DungeonClear::Won, isOver) << group << isLive;
    }
}

TEST_F(WorldRaid, AGoodTeamBeatsThreeBossesOnAutoPlayEachInMoreTurnsAndTheLastNeedsMore)
{
    // The lower bound starts at 5 for each of the two modes and rises with each group: if group 1
    // takes 6 turns, group 2 must take at least 7. Groups 1 to 3 have to reach clear_kill_count,
    // and group 4 has to miss it.
    for (const bool isLive : {false, true})
        for (std::int32_t group = 1, fewestTurns = 5; group <= 4; ++group) {
            const auto battle = Begin(group, 0, isLive);
            SkipRestOfBattle(*battle);
            PlayWithoutFrames(*battle);
            const auto& raid = *battle->currentDungeonData->worldRaidDungeonList;
            EXPECT_EQ(battle->GetEnemyDieCount() >= raid.clear_kill_count, group < 4) << group << isLive;
            EXPECT_GE(battle->currentTurn, fewestTurns) << group << isLive;
            fewestTurns = battle->currentTurn + 1;
        }
}

TEST_F(WorldRaid, APlayerFightsAloneToTheBossAndIsPaidOnceForOneTicket)
{
    // Counting the negative of the present record brings it to zero. Otherwise an older, higher
    // maximum could hide the kills of this battle, which are compared at the end.
    OnServer([] { Server::Count(CollectionType::WorldRaidMaxKillCount, Group, -Kills()); });
    StartAlone();
    // Taken after the start, so the ticket missed later was paid at the end of the battle and not
    // for entering it.
    const std::int64_t tickets = Tickets();
    Press("autoBtn");
    PlayUntil([] { return Fight().currentTurn == 2 && Fight().isControlOpen; });
    EXPECT_EQ(Scene::Root().GetBelow<DieCountInfo>()->textLiveCount->text()->Text(), std::to_string(Fight().GetEnemyLiveCount()));
    // The first end request loses its connection. The end still has to reach the server, and yet
    // cost a single ticket.
    servers.gate = [&, cuts = 1](const Server::CallInfo& call) mutable {
        if (call.name == std::string_view("WorldRaidGameEndReq") && cuts-- > 0)
            servers.CutLinks();
        return std::nullopt;
    };
    // The condition also serves as an observer: on each check, until the second wave's control
    // opens, it verifies that a boss playing its entry already stands at its base position.
    PlayUntil([] {
        for (const auto& figure : Scene::Root().GetAllBelow<UnitFigure>())
            if (figure->Who().isBoss && figure->CurrentAnimation() == EUnitAnimation::Entry)
                EXPECT_EQ(figure->Position().x, figure->BasePosition().x) << "a boss doesn't walk in";
        return Fight().currentWave == 2 && Fight().isControlOpen;
    });
    PlayToResult();
    EXPECT_TRUE(IsShown("RetryBtn"));
    EXPECT_EQ(Fight().currentWave, 2);
    EXPECT_EQ(Tickets(), tickets - 1);
    EXPECT_EQ(Kills(), Fight().GetEnemyDieCount());
    EXPECT_TRUE(BMUserInfo::GetWorldRaidDailyReward(DailyGroup));

    PressBack();
    PlayUntil([] { return BMScene::CurrentScene() != SceneType::EWorldRaidSinglePlay; });
    ExpectStoreMatchesAccount();
}

TEST_F(WorldRaid, WhoLeavesAfterTheFirstGoalTakesHisRewardsOrKeepsHisTicket)
{
    // The price is the number of tickets each button costs: FirstYes none, SecondYes one.
    for (const auto& [button, price] : {std::pair("FirstYes", 0), {"SecondYes", 1}}) {
        StartAlone();
        const std::int64_t tickets = Tickets();
        // Reaching the goal of wave 0 is what makes the pause lead to the popup with two ways to
        // leave.
        Fight().currentEnemyDieCount = *WorldRaidMode::KillsToEnd(Fight(), 0);
        Press("pauseBtn");
        PlayToPopup("PopupboxYesYesNo"_popup);
        Press(button);
        PlayToResult();
        EXPECT_EQ(Tickets(), tickets - price);
        PressBack();
        // The scene must be gone before the next round starts its own battle.
        PlayUntil([] { return BMScene::CurrentScene() != SceneType::EWorldRaidSinglePlay; });
    }
}
