/*
 * Plays whole battles of the sample world without a screen, to check that its numbers make fair
 * fights and that its skills work. FittingFight makes a team to match a stage, Try plays it once
 * per seed and counts wins and turns, and PlayToEnd carries one battle to its end in either style
 * of play. Further tests run single skills through Use, or scan the skill tables for kinds of
 * effects. The seeds are fixed, so a change of a number in the sample tables shows as a changed
 * tally.
 */
#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_buffs.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_passive.h"
#include "battle/units/unit_turn.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/skills.h"
#include "sample/server/plain_battle.h"
#include "support/world_test.h"

#include <set>

namespace {

constexpr std::int32_t Seeds = 3;
constexpr std::int32_t FirstKitSkill = 100'000;
// The first ID after the range, which is itself not looked at.
constexpr std::int32_t EndOfKitSkills = 202'000;
const std::vector<std::int32_t> FirstTeam{1, 3, 2, 8};

enum class Play { Fusing, Careless };

// Careless play places the first blocks as they were dealt.
void PlayToEnd(Battle& battle, Play play = Play::Fusing)
{
    if (play == Play::Fusing)
        SkipRestOfBattle(battle);
    // Each pass is one offer of control, and the loop ends when the battle runs on without
    // another.
    for (PlayWithoutFrames(battle); battle.isControlOpen; PlayWithoutFrames(battle)) {
        battle.board.BeginControl();
        // The loop goes over a copy, because placing a block takes it out of the bar. Blocks
        // beyond the free slots are refused without harm.
        for (const auto& block : ChainBar(battle.board.GetTeamControlChain(battle.myTeam)))
            battle.board.SetActiveChain(block);
        OnClickStartBtn(battle);
    }
    // The loop also ends if control just fails to open again, and that must not pass for a
    // finished battle.
    EXPECT_TRUE(battle.hasEnded);
}

struct Tally {
    std::int32_t wins = 0;
    float meanTurns = 0;
};

// The fight is taken by value, so counting through the seeds leaves the caller's alone. Battles of
// 3, 4 and 5 turns give a mean of 4.
Tally Try(PlainBattle fight, Play play = Play::Fusing)
{
    Tally tally;
    for (fight.seed = 0; fight.seed < Seeds; ++fight.seed) {
        const auto battle = fight.Begin();
        PlayToEnd(*battle, play);
        tally.wins += battle->dungeonClear == DungeonClear::Won;
        tally.meanTurns += static_cast<float>(battle->currentTurn) / Seeds;
    }
    return tally;
}

// The first team, at the level and tier of the stage's first monster.
PlainBattle FittingFight(std::int32_t dungeonID)
{
    // This battle isn't played. It is begun only to read the level and tier that its first monster
    // really gets, and has to live until both are copied.
    const auto battle = PlainBattle{dungeonID}.Begin();
    const auto& monster = *battle->GetLiveUnit(TeamType::Enermy).at(0)->unitInfo;
    return {.dungeonID = dungeonID, .heroes = FirstTeam, .level = monster.Level, .tier = monster.Tier};
}

// Runs one skill at once, outside the turn loop, so no foe acts between two uses.
void Use(BasePlayUnit& unit, SkillSlot slot)
{
    NextPlayChainSync step{.nextPlayChainUnit = MultiPlayUnitChangeInfo::Of(unit)};
    RM_StartTurn(unit, unit.battle->unitScriptList, slot, step);
}

using SampleBalance = WorldTest;

} // namespace

TEST_F(SampleBalance, AFittingTeamWinsAnOrdinaryStageInThreeToSixTurns)
{
    for (const auto stage : {1, 2, 3, 4, 6, 7, 8, 9, 11, 12, 13, 14, 2001, 2002, 2003, 2004, 2006, 2007, 2008, 2009}) {
        const auto [wins, meanTurns] = Try(FittingFight(stage));
        EXPECT_EQ(wins, Seeds) << stage;
        // The range is 2.99 to 6.01, so means of exactly 3 and 6 pass in spite of rounding.
        EXPECT_NEAR(meanTurns, 4.5, 1.51) << stage;
    }
}

TEST_F(SampleBalance, FiveFittingHeroesWinEachHardStageAndFourEachHeroStage)
{
    for (const auto stage : {5001, 5002, 5003,  5004,  5005,  5006,  5007,  5008,  5500,  7001,  7002,  7003,  7004,
                             7005, 7006, 10011, 10012, 10013, 10032, 10033, 10142, 10143, 10022, 10023, 10072, 10073}) {
        auto fight = FittingFight(stage);
        // The stages numbered below 10,000 are fought with a fifth hero, the others with the four
        // of FirstTeam.
        if (stage < 10'000)
            fight.heroes.push_back(10);
        const auto [wins, meanTurns] = Try(fight);
        // One lost battle in three is allowed here.
        EXPECT_GE(wins, Seeds - 1) << stage;
        EXPECT_GE(meanTurns, 3) << stage;
    }
}

TEST_F(SampleBalance, FusingWinsWhereCarelessPlayLoses)
{
    for (const auto stage : {10, 2010}) {
        EXPECT_EQ(Try(FittingFight(stage)).wins, Seeds) << stage;
        // Team, level and seeds are the same as above, so the way of playing alone makes the
        // difference.
        EXPECT_EQ(Try(FittingFight(stage), Play::Careless).wins, 0) << stage;
    }
}

TEST_F(SampleBalance, ANewPlayerWinsTheFirstStageAnyhowAndMustGrowWithinTwoChapters)
{
    // The last number is the heroes' level, which isn't fitted to the stage here.
    EXPECT_EQ(Try({1, FirstTeam, 1}, Play::Careless).wins, Seeds);
    EXPECT_EQ(Try({7, FirstTeam, 1}).wins, 0);
}

TEST_F(SampleBalance, EveryHerosSpecialSkillAndPassiveFire)
{
    for (const auto hero : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 27, 42, 44, 59, 77, 79, 80, 85}) {
        bool special = false;
        bool passive = false;
        // Against the dragon, in each place in turn, and too weak for all to survive.
        for (std::int32_t seed = 0; seed < 12 && !(special && passive); ++seed) {
            // Hero 4 stands in for a companion who is the hero under test, so nobody is in the
            // team twice.
            std::vector<std::int32_t> team{hero == 3 ? 4 : 3, hero == 2 ? 4 : 2, hero == 15 ? 4 : 15};
            // Twelve seeds put the hero three times in each of four places. For hero 3 and seed 5
            // the team is 4, 3, 2, 15.
            team.insert(team.begin() + seed % 4, hero);
            const auto battle = PlainBattle{500, team, 16, seed, 1, true}.Begin();
            battle->OnUnitStepBegin.Subscribe(battle.get(), [&](const UnitStepBegin& step) {
                // Both flags gather over the seeds: the special skill may show in one battle and
                // the passive in another. The loop stops once both have.
                special |= step.unit->unitInfo->ID == hero && step.unitSound == VoiceType::vSpecialSkill;
            });
            PlayToEnd(*battle);
            for (const auto& unit : battle->unitList)
                for (const auto& held : unit->passives)
                    passive |= unit->unitInfo->ID == hero && held->Count > 0;
        }
        EXPECT_TRUE(special) << hero;
        EXPECT_TRUE(passive) << hero;
    }
}

TEST_F(SampleBalance, ASkillLeavesTheCountersThatAnotherHasGiven)
{
    const auto battle = PlainBattle{1, {5}}.Begin();
    BasePlayUnit& garrick = *battle->GetLiveUnit(TeamType::Ally).front();
    Use(garrick, SkillSlot::Chain3);
    Use(garrick, SkillSlot::Chain2);
    // The second skill comes after the counters were given, and must neither replace nor lower
    // their number.
    EXPECT_EQ(GetBuffCount(garrick, UnitBuffType::CountCounterAttack), 4);
}

TEST_F(SampleBalance, WhoIsCalledBackNoLongerBurns)
{
    const auto battle = PlainBattle{1, {16, 1}}.Begin();
    // The list is taken while both heroes live, so the fallen one is sure to be in it.
    const UnitList team = battle->GetLiveUnit(TeamType::Ally);
    BasePlayUnit& fallen = *team.back();
    fallen.currentBuff.push_back(UnitBuff::CreateBuff(UnitBuffType::Burn));
    // The flag marks the hero as dead in the computed state, so no killing blow has to be played
    // first.
    fallen.isCalcDie = true;
    Use(*team.front(), SkillSlot::ChainSkill);
    EXPECT_FALSE(fallen.IsDie());
    EXPECT_TRUE(fallen.currentBuff.empty());
}

TEST_F(SampleBalance, TheKitsShowEachFamilyOfEffectsBuffsAndSelectors)
{
    std::set<UnitSkillPartType> effects;
    std::set<UnitSkillTargetType> selectors;
    for (std::int32_t id = FirstKitSkill; id < EndOfKitSkills; ++id)
        if (const auto skill = BMUnit::GetUnitSkillInfo(id))
            for (const auto& group : skill->skill) {
                selectors.insert(group->targetType);
                for (const auto& part : group->effect)
                    effects.insert(part->type);
            }

    using enum UnitSkillPartType;
    // Only presence is checked, so a skill may be changed freely as long as another one still has
    // the effect.
    for (const auto effect : {Attack, TargetMaxHPPerDamage, Heal, SP, AddMana, BuffAP, BuffDelTurn, CopyBuffCondition,
                              StigmaAnger, BlewUpStigmaAnger, StigmaBullet, Resurrection, CurrentHPPerReduce,
                              // One for each class of buffs
                              Sturn, Burn, DotHeal, AbsoluteTurnSelfForget, Zombie, LightningBall, SealSoul,
                              AbsorptionAddDamageReduction, AddFixAttackPointMaxHPPer})
        EXPECT_TRUE(effects.contains(effect)) << ToInt(effect);
    using enum UnitSkillTargetType;
    for (const auto selector : {EnermyRandom2, EnermyAll, LowSpeedEnermyAll, Enermy2, EnermyLast1Random, EnermyFirst1Last1Random,
                                LowHPAlly, HighAPEnermy, DeBuffEnermy2, Ally1Die, TargetMe, AttackUnit, DeffecnceEnermyUnit})
        EXPECT_TRUE(selectors.contains(selector)) << ToInt(selector);
}
