/*
 * Plays short battles through the turn loop and checks what a turn leaves behind: mana, blocks,
 * buffs, waves, the monsters' choices and the result. A test sets dungeon rows and passives before
 * Begin, and changes units, buffs and blocks after it. Most then play whole turns, while some call
 * one step of the loop and look at the delta that it fills. The fixture takes away the stock
 * passives and the monsters' skills, so an effect can be traced to what the test itself has given.
 */
#include "base/type3_key.h"
#include "battle/core/dealing.h"
#include "battle/core/turn_loop.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_skills.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "data/player/player_state.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/modes/world_raid_rows.h"
#include "support/battle_test.h"

using namespace ProvingGround;
using testing::ElementsAre;

// No passives, and monsters that do nothing, unless a test gives them something.
class TurnLoop : public BattleTest {
protected:
    TurnLoop()
    {
        BMContents::Tables().dungeonPassive.clear();
        for (const std::int32_t monster : {Wolf, Spider, Ogre})
            BMUnit::heroTables->unitBaseSkill[monster] = Ref<UnitBaseSkill>::Of({monster, -1, -1, -1, -1});
    }

    // Gives the holder a buff that seems to come from the holder itself. Tests that need another
    // creator change CreateUnit afterwards.
    static Ref<UnitBuff> Give(BasePlayUnit& holder, UnitBuffType type, float value, float value2 = 0)
    {
        const auto buff = holder.currentBuff.emplace_back(UnitBuff::CreateBuff(type));
        // Long enough to outlast the few turns that these tests play.
        buff->Turn = 9;
        // Each buff gets a number of its own from the player's counter, so two of the same type
        // can be told apart.
        buff->uidBuff = ++BMUserInfo::State().uidPlayObject;
        buff->EffectPer = value;
        buff->EffectPer2 = value2;
        buff->TargetUnit = buff->CreateUnit = &holder;
        return buff;
    }

    // Computes a unit's step with no skill in it, so only what surrounds a skill, such as buffs,
    // can change anything.
    void ComputeIdleStep(BasePlayUnit& unit)
    {
        NextPlayChainSync step;
        RM_NextPlayChainUnitNotNull(*battle, SkillSlot::None, unit, step);
    }
};

struct Counting : BattleMode {
    void AddInstanceGoal(InstanceGoalType type) override { goals.push_back(type); }
    // Damage comes as a negative change: -30 for a hero raises heroesLost by 30, and healing
    // lowers it again. Foes don't count.
    void OnChangeHP(Battle&, BasePlayUnit& unit, std::int32_t change) override { heroesLost -= unit.IsAlly() ? change : 0; }
    std::vector<InstanceGoalType> goals;
    int heroesLost = 0;
};

TEST_F(TurnLoop, TheTurnLimitWarnsAndThenLosesTheBattle)
{
    Dungeon().limitTurn = 10;
    Begin();
    std::vector<int> warnings;
    battle->OnRemainTurnCount.Subscribe(&lifetime, [&](int turns) { warnings.push_back(turns); });
    while (battle->isControlOpen)
        PlayTurn();
    EXPECT_THAT(warnings, ElementsAre(6, 4, 3, 2, 1));
    // Ten turns are played in full, and the battle is lost as turn 11 begins.
    EXPECT_EQ(std::tuple(battle->hasEnded, battle->dungeonClear, battle->currentTurn), std::tuple(true, DungeonClear::Lost, 11));
    EXPECT_EQ(BMContents::dealmeta().size(), 8u);
}

TEST_F(TurnLoop, ABattleThatGoesOnBeyondItsTurnLimitCanBeWon)
{
    Dungeon().limitTurn = 10;
    Dungeon().monsterList.resize(3);
    Begin();
    battle->OnRemainTurnCount.Subscribe(&lifetime, [](int turns) { ADD_FAILURE() << "warns of " << turns << " turns"; });
    // The turn is set past the limit by hand, so the moment at which the limit itself is reached
    // doesn't come. The battle must go on without a warning and without a defeat.
    battle->currentTurn = 11;
    PlayTurn();
    ASSERT_TRUE(battle->isControlOpen);
    for (const auto& foe : battle->GetTeamUnits(UnitTeam::Team2p))
        SetHP(*foe, 0);
    PlayTurn();
    EXPECT_EQ(battle->dungeonClear, DungeonClear::Won);
}

TEST_F(TurnLoop, ManaAndBlocksFollowTheLivingAndFullSPBuyASpecialBlock)
{
    Fight().Prepare();
    Begin(std::make_unique<BattleMode>(ContentsType::Dungeon, 3));
    EXPECT_EQ(Describe(WaitBar()), "B1 F1 F2 B1 B2 F1 F2 B1");
    EXPECT_EQ(MyTeam().currentMana.Value(), 6);

    // More is taken than the team has, so the mana after the turn is what the turn has brought.
    MyTeam().ChangeMana(-9);
    SetHP(Hero(Place::EBack_1), 0);
    // Both heroes have the SP for a special block, but the one in front has it switched off. So
    // only EBack_2 gets a block, written B2*4, and pays with all 5.
    Hero(Place::EBack_2).currentSKP = Hero(Place::EFront_1).currentSKP = 5;
    Hero(Place::EFront_1).skillOnOff = 1 << ToInt(SkillSlot::ChainSkill);
    PlayTurn();
    // The fallen hero's blocks have left the bar. Five blocks of the living stay in order, and
    // three new ones fill it up to eight.
    EXPECT_EQ(Describe(WaitBar()), "F1 F2 B2 F1 F2 B2*4 F1 F2");
    EXPECT_EQ(std::tuple(MyTeam().currentMana.Value(), MyTeam().maxMana.Value(), MyTeam().ChainUseCount), std::tuple(3, 6, 3));
    EXPECT_EQ(std::pair(Hero(Place::EBack_2).currentSKP, Hero(Place::EFront_1).currentSKP), std::pair(0, 5));
}

TEST_F(TurnLoop, ManaFromASkillAndFromWhatAnswersItAddsUp)
{
    const Group mana{UnitSkillTargetType::TargetMe, {Does(UnitSkillPartType::AddMana, 1)}};
    AddPassive(TeamType::Ally, PassiveActiveType::TimeAttackEnd_Active, {.actionType = PassiveEffectActionType::Immediate},
               {mana});
    Fight().Prepare();
    Begin(std::make_unique<BattleMode>(ContentsType::Dungeon, 0));
    AddSkill(900, {{UnitSkillTargetType::Enermy1, {Hit(1)}}, mana}, UnitSkillType::ChainSkill);
    SetSkillSlot(*WaitBar()[0]->playUnit, 900, SkillSlot::Chain1, -1);
    MyTeam().ChangeMana(-9);
    battle->board.SetActiveChain(WaitBar()[0]);
    PlayTurn();
    // The mana was emptied first, so this is 1 from the skill's own second group and 1 from the
    // passive that answers the attack. If either result overwrote the other, it would be 1.
    EXPECT_EQ(MyTeam().currentMana.Value(), 2);
}

TEST_F(TurnLoop, AtATurnsEndEveryClientForgetsWhatTheFallenWouldGiveBack)
{
    Fight().Prepare();
    Begin();
    BasePlayUnit& hero = Hero(Place::EFront_1);
    Give(hero, UnitBuffType::DamageReflection, 1)->damageReflection = 50;
    // The hero is dead in the computed state while the buff still holds 50 gathered damage.
    hero.isCalcDie = true;
    NextTrunSync turn;
    RM_TurnBuff(*battle, turn);
    // Clearing the value on this client alone wouldn't do. The turn's delta must carry the 0, as
    // the other clients follow it.
    const auto& noted = turn.GetUnitTarget(hero).changeBuff;
    ASSERT_EQ(noted.size(), 1u);
    EXPECT_EQ(noted[0].damageReflection, 0);
}

TEST_F(TurnLoop, AMonsterTakesTheLastOfItsHighestPatternsThatHold)
{
    // The pattern to fall back on makes a level 1 block each turn. The tested one comes after it
    // in the list, so at equal priority it wins, and at priority 0 it loses.
    const MonsterPattern plain{.priority = 1, .maxCount = -1, .patternValue = 1};
    const auto when = [](int condition, float value) {
        return MonsterPattern{
            .priority = 2, .maxCount = -1, .conditionType = condition, .conditionValue = value, .patternValue = 2};
    };
    // Each digit is the level of the wolf's block in one turn, from turn 2 to 7, and a dash means
    // that it made none. A turnCycle of 2 leaves two turns between uses, so the 3s fall on turns 3
    // and 6. A maxCount of 2 gives two 2s before the plain pattern returns.
    const std::pair<MonsterPattern, const char*> cases[] = {
        {{.priority = 1, .maxCount = -1, .patternValue = 4}, "444444"},
        {{.priority = 0, .maxCount = -1, .patternValue = 4}, "111111"},
        {{.turnCycle = 2, .priority = 2, .maxCount = -1, .patternValue = 3}, "131131"},
        {{.turnCycle = 1, .waitTurn = 3, .priority = 2, .maxCount = -1, .patternValue = 3}, "113131"},
        {{.priority = 2, .maxCount = 2, .patternValue = 2}, "221111"},
        {{.priority = 2, .maxCount = 1, .patternType = 1}, "-11111"},
        {{.priority = 2, .maxCount = 1, .patternValue = 40}, "-11111"},
        {when(1, 0.5f), "222222"},
        {when(1, 0.49f), "111111"},
        {when(2, 0.5f), "222222"},
        {when(3, Spider), "111111"},
        {when(4, Spider), "222222"},
        {when(5, 0), "111111"},
    };
    Dungeon().monsterList.resize(3);
    Begin();
    BasePlayUnit& wolf = Foe(Place::EFront_1);
    // Exactly half the HP: condition 1 holds at 0.5 and no longer at 0.49.
    SetHP(wolf, wolf.GetMaxHP() / 2);
    SetHP(Foe(Place::EBack_1), 0);
    for (const auto& [pattern, expected] : cases) {
        // Each case gets copies, so nothing that is done to a pattern carries over into the next.
        wolf.pattern = {plain.CopyValue(), pattern.CopyValue()};
        std::string levels;
        for (wolf.unitTurnCount = 2; levels.size() < 6; ++wolf.unitTurnCount) {
            NextTrunSync turn;
            // The foes' blocks of the round before are cleared, or the first in line might be an
            // old one.
            battle->board.SyncChain(UnitTeam::Team2p, {});
            AddNPCPatternTurnCycle(*battle, turn);
            NPCCreateChain(*battle);
            // Blocks stand in the order of the units, so if the wolf has made none, another
            // monster's comes first.
            const ChainBlock& first = *battle->board.GetTeamControlChain(UnitTeam::Team2p).front();
            levels += first.playUnit.Get() == &wolf ? std::to_string(first.GetChainSumCount()) : "-";
        }
        EXPECT_EQ(levels, expected) << ToJson(pattern);
    }
}

TEST_F(TurnLoop, ReflectionIsCappedByItsCreatorsAttackAndSparesTheOwnSide)
{
    Begin();
    BasePlayUnit& knight = Hero(Place::EFront_1);
    const auto mates = Give(Hero(Place::EFront_2), UnitBuffType::DamageReflection, 0.5f, 1.5f);
    const auto wolfs = Give(Foe(Place::EFront_1), UnitBuffType::DamageReflection, 0.5f, 1.5f);
    // Half of 200 is 100. Half of 2000 would be 1000, but the cap is 1.5 times the creator's
    // attack, and 315 means an attack of 210.
    for (const auto& [gathered, taken] : {std::pair(200.f, 100), {2000.f, 315}}) {
        SetHP(knight, 1000);
        mates->damageReflection = wolfs->damageReflection = gathered;
        ComputeIdleStep(knight);
        EXPECT_EQ(knight.calcHP, 1000 - taken);
        // The mate's buff is emptied as well, although it did the knight no harm.
        EXPECT_EQ(mates->damageReflection + wolfs->damageReflection, 0);
    }
}

TEST_F(TurnLoop, AFifthOfTheMaximumIsNotYetBigDamage)
{
    Begin();
    BasePlayUnit& knight = Hero(Place::EFront_1);
    knight.baseAbility[ToInt(EUnitAbilityType::HP)] = 1000;
    Give(knight, UnitBuffType::BigDamageMeHeal, 0.25f);
    // A fifth of 1000 is 200, which must still be exceeded. At 201 the buff heals a quarter of the
    // maximum, and 500 becomes 750.
    for (const auto& [damage, hp] : {std::pair(200, 500), {201, 750}}) {
        SetHP(knight, 500);
        // The damage is only noted, not dealt, so the HP shows the healing alone.
        knight.SetSkillNeedUnitState(SkillNeedUnitState::RealTotalDamage, damage);
        ComputeIdleStep(Foe(Place::EFront_1));
        EXPECT_EQ(knight.calcHP, hp);
    }
}

TEST_F(TurnLoop, ABattleThatIsDecidedAsATurnBeginsShowsTheDeathAndEndsOnce)
{
    Dungeon().monsterList.resize(1);
    AddPassive(TeamType::Ally, PassiveActiveType::TimeStartTurn_Active, {}, {{UnitSkillTargetType::Enermy1, {Hit(9)}}});
    // The battle is begun without playing, so that WatchTurns is listening before the first turn
    // starts.
    battle = Fight().Begin();
    const auto seen = WatchTurns(*battle);
    PlayWithoutFrames(*battle);
    // The result is the only thing reported, and just once, although the foe fell before anyone
    // could act.
    EXPECT_THAT(*seen, ElementsAre("result 1"));
    EXPECT_TRUE(Foe(Place::EFront_1).isViewDie);
}

TEST_F(TurnLoop, WavesThatFallAsATurnBeginsCostNoTurn)
{
    AddPassive(TeamType::Ally, PassiveActiveType::TimeStartTurn_Active, {}, {{UnitSkillTargetType::EnermyAll, {Hit(9)}}});
    battle = Fight().Begin(std::make_unique<RecordingRoute>());
    Foe(Place::EFront_1).baseAbility[ToInt(EUnitAbilityType::HP)] = 10;
    const auto turns = WatchTurns(*battle);
    int offers = 0;
    battle->OnOfferControl.Subscribe(&lifetime, [&] { ++offers; });
    PlayWithoutFrames(*battle);
    // Two waves have fallen, yet it is still turn 1 and the player has been offered control once.
    EXPECT_EQ(std::tuple(battle->currentWave, battle->currentTurn, offers), std::tuple(2, 1, 1));
    EXPECT_EQ(battle->GetLiveUnit(TeamType::Enermy).size(), 1u) << "only the boss is left";

    // A second battle fed with the record must go through the same turns, including the waves that
    // fell without a move.
    EXPECT_EQ(Replay(Fight(), RecordOf(*battle)), *turns);

    Fight().Prepare();
    Begin(std::make_unique<Counting>());
    EXPECT_GT(battle->currentWave, 0);
    // The mode is told of one turn, not of one for each wave.
    EXPECT_THAT(static_cast<const Counting&>(*battle->mode).goals, ElementsAre(InstanceGoalType::CountTurn));
}

TEST_F(TurnLoop, AClearedWaveMakesWayForTheNextAndItsDeathsAreCarriedOn)
{
    // While the next map is loaded, the old wave's deaths count once.
    struct Watcher final : BattleView {
        Sequence MapLoading() override
        {
            // Each wave has four monsters. Had the old wave been both carried over and still
            // counted as present, this would be too high.
            if (battle && battle->currentWave > 0)
                EXPECT_EQ(battle->GetEnemyDieCount(), 4 * battle->currentWave);
            return BattleView::MapLoading();
        }
        Battle* battle = nullptr;
    } watcher;
    AddPassive(TeamType::Enermy, PassiveActiveType::TimeAll_Passive, {.type = PassiveEffectType::StatAdd_HP, .floatValue = 100});
    Begin();
    watcher.battle = battle.get();
    battle->view = &watcher;
    for (const int wave : {1, 2}) {
        SelectTarget(*battle, Foe(Place::EBack_1));
        for (const auto& foe : battle->GetLiveUnit(TeamType::Enermy)) {
            SetHP(*foe, 0);
            foe->dieCount = 1;
        }
        PlayTurn();
        EXPECT_EQ(std::tuple(battle->currentWave, battle->GetEnemyDieCount(), battle->preWaveUnit.size()),
                  std::tuple(wave, 4 * wave, 4u * wave));
        // The passive's 100 HP is included, so passives also reach monsters that come with a later
        // wave.
        EXPECT_EQ(Foe(Place::EFront_2).currentHP, 2000);
        EXPECT_EQ(battle->IsBossStage(), wave == 2);
    }
    EXPECT_FALSE(MyTeam().selectUnit) << "who stands in the place of the chosen one was not chosen";
    // The last wave is on the field and nobody waits behind it, but its monsters live, so the
    // battle is still undecided.
    EXPECT_TRUE(battle->waitUnitScriptList.empty());
    EXPECT_EQ(battle->dungeonClear, DungeonClear::Undecided);
}

TEST_F(TurnLoop, InARaidMonstersRiseAgainAndSurvivorsStrengthenTheBossOnEveryClient)
{
    Dungeon().worldRaidDungeonList =
        Ref<WorldRaidDungeonList>::Of({.bossLevelLiveCount_1 = 2, .bossLevelLiveCount_2 = 5, .bossLevelLiveCount_3 = 10});
    // The monsters gain a buff at each turn's end, so that the wolf has something to lose when it
    // falls.
    AddPassive(TeamType::Enermy, PassiveActiveType::TimeEndTurn_Active, {},
               {{UnitSkillTargetType::TargetMe, {Does(UnitSkillPartType::BuffAP, 1)}}});
    Begin();
    battle->content = ContentsType::WorldRaid;
    PlayTurn();
    BasePlayUnit& wolf = Foe(Place::EFront_2);
    int risings = 0;
    wolf.OnResurrection.Subscribe(&lifetime, [&] { ++risings; });
    ASSERT_FALSE(wolf.currentBuff.empty());
    SetHP(wolf, 0);
    PlayTurn();

    // It rises once, with full HP and without its old buffs.
    EXPECT_EQ(std::tuple(risings, wolf.currentHP, wolf.currentBuff.size()), std::tuple(1, 1900, 0u));
    EXPECT_GE(wolf.unitCalcChangeID, 1); // or another client would take the delta for an old one
    // Four monsters outlive the first turn and three the second, which makes 7. That reaches the
    // bounds 2 and 5 but not 10, so the boss is at level 2.
    EXPECT_EQ(std::pair(battle->GetEnemyLiveCount(), battle->GetWorldRaidBossLevelCount()), std::pair(7, 2));
}

TEST_F(TurnLoop, TheChosenTargetIsAttackedUntilItIsPressedAgain)
{
    Begin();
    BasePlayUnit& spider = Foe(Place::EBack_1);
    std::vector<bool> marks;
    battle->OnTargetMark.Subscribe(&lifetime, [&](const TargetMark& mark) { marks.push_back(mark.enable); });
    SelectTarget(*battle, spider);
    battle->board.SetActiveChain(WaitBar()[0]);
    PlayTurn();
    // The attacker goes for the chosen spider, although it stands in the back row.
    EXPECT_LT(spider.currentHP, spider.GetMaxHP());

    // A second press on the same monster takes the choice back, which is why the marks are true
    // and then false.
    SelectTarget(*battle, spider);
    PlayWithoutFrames(*battle);
    EXPECT_FALSE(MyTeam().selectUnit);
    EXPECT_THAT(marks, ElementsAre(true, false));
}

TEST_F(TurnLoop, AModeHearsOfChainsTurnsAndFallenHeroes)
{
    Fight().Prepare();
    Begin(std::make_unique<Counting>());
    // The fused pair and then a single block are placed, so the mode should hear of one level 2
    // and one level 1 block.
    battle->board.OnFusionChain(WaitBar()[0], WaitBar()[3]);
    battle->board.SetActiveChain(WaitBar()[0]);
    battle->board.SetActiveChain(WaitBar()[0]);
    SetHP(Hero(Place::EFront_1), 1);
    for (const auto& foe : battle->GetLiveUnit(TeamType::Enermy))
        foe->baseAbility[ToInt(EUnitAbilityType::CountAttack)] = 0;
    // With 1 HP left, the poison is enough to kill the hero within the turn.
    Give(Hero(Place::EFront_1), UnitBuffType::Poison, 1);
    PlayTurn();

    using enum InstanceGoalType;
    const auto& mode = static_cast<const Counting&>(*battle->mode);
    // The order counts: the blocks come in the order played, then the death, and the last entry
    // belongs to the next turn.
    EXPECT_THAT(mode.goals, ElementsAre(CountTurn, OnlyChain1, CountChain2, CountChain1, CountUnitDie, CountTurn));
    EXPECT_GT(mode.heroesLost, 0);
}

// In a raid a wave may leave while its monsters live.
TEST_F(TurnLoop, AMonsterThatHasLeftAliveNeitherProvokesNorGuards)
{
    struct Leaving : BattleMode {
        std::int32_t CheckGameEnd(Battle& battle) override
        {
            // The wave leaves once all blocks of turn 1 are played, whatever HP its monsters have.
            // In any later turn the battle stays undecided.
            const bool leaves = battle.currentTurn == 1 && battle.board.PlayChainList().empty();
            return battle.dungeonClear = leaves ? DungeonClear::NextWave : DungeonClear::Undecided;
        }
    };
    Fight().Prepare();
    Begin(std::make_unique<Leaving>());
    BasePlayUnit& knight = Hero(Place::EFront_1);
    for (const auto type : {UnitBuffType::Provocation, UnitBuffType::DamageTransfer})
        Give(knight, type, 0.5f)->CreateUnit = &Foe(Place::EFront_1);
    PlayTurn();
    ASSERT_EQ(battle->currentWave, 1);
    EXPECT_FALSE(GetProvoker(knight));
    MultiPlayUnitChangeInfo delta;
    SkillActions actions;
    AddHPCalc(knight, {.amount = -10, .skillUnit = &Foe(Place::EFront_1)}, delta, actions);
    // An entry here would mean that part of the knight's 10 damage had been passed on to the
    // monster that has left.
    EXPECT_TRUE(delta.changeUnit.empty());
}
