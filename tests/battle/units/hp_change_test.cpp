/*
 * Checks what becomes of a change of hit points on its way to a unit: shields, immunity, sharing,
 * revival, death and the passives that answer it. The units start with 1000 points and an attack
 * of 100, which the expected numbers build on. A test hands out buffs or passives, sends a change
 * through ChangeHP or lets a turn end, and reads the outcome from Describe, which gives the points
 * and the buffs still held. Random draws are counted too, since a change that draws more or less
 * often shifts the rolls after it.
 */
#include "battle/units/hp_change.h"
#include "support/skill_test.h"

namespace {

using enum PassiveEffectType;

// Two heroes of one team face a single foe, so a hero's damage can be shared with the ally and his
// death leaves somebody on his side.
class HPChangeTest : public SkillTest {
protected:
    // Gives the hero a shield of 100 from his attack, a shield of 150 from his 1000 points, and a
    // transfer of half the remaining damage to the ally.
    void Shelter()
    {
        Give(hero, Buff::ShieldAPPer, 1);
        Give(hero, Buff::Shield, 0.15f);
        Give(hero, Buff::DamageTransfer, 0.5f, &ally);
    }

    BasePlayUnit& hero = AddHero();
    BasePlayUnit& ally = AddHero(Place::EFront_2);
    BasePlayUnit& foe = AddFoe();
};

TEST_F(HPChangeTest, ShieldsBreakBeforeTheRestIsShared)
{
    Shelter();
    // 400 less the shields of 100 and 150 leaves 150, and half of that goes to each hero: 1000 -
    // 75 = 925.
    const auto delta = ChangeHP(hero, -400, &foe);

    EXPECT_EQ(Describe(hero), "925 DamageTransfer");
    EXPECT_EQ(Describe(ally), "925");
    EXPECT_EQ(hero.dealmeta.shild, 150);
    // The ally's share is settled inside the hero's change and therefore gets the lower number.
    EXPECT_LT(delta->changeUnit.at(0)->unitCalcChangeID, delta->unitCalcChangeID);
}

TEST_F(HPChangeTest, AnImmunityComesAfterTheShieldsAndLastsForTheStep)
{
    Shelter();
    Give(hero, Buff::CountDamageImmune);
    // The shields leave 150, the immunity cuts that to 1, and the transfer halves it, so each hero
    // loses 0.5. Were the immunity applied first, the shields would swallow the 1 and stay.
    ChangeHP(hero, -400, &foe);
    EXPECT_EQ(Describe(hero), "999.5 DamageTransfer");
    EXPECT_EQ(Describe(ally), "999.5");

    // The immunity buff is used up by now, yet its protection holds for the same step: this hit
    // also comes down to 1 and costs the hero another 0.5.
    ChangeHP(hero, -400, &foe);
    EXPECT_EQ(hero.calcHP, 999);
}

TEST_F(HPChangeTest, WhatAUnitDoesToItselfMayPassItsShieldsAndSpareIt)
{
    Shelter();
    // The two flags let the damage go past the shields and the transfer, which stay in place, and
    // stop it at 1 point although 5000 is far more than the hero has.
    const HPChange change{.amount = -5000, .skillUnit = &hero, .checkTargetMe = true, .checkNotKillDamage = true};
    AddHPCalc(hero, change, *MultiPlayUnitChangeInfo::Of(hero), actions);
    EXPECT_EQ(Describe(hero), "1 ShieldAPPer Shield DamageTransfer");
}

TEST_F(HPChangeTest, OnlyTheFirstRevivalIsUsedAndItProtectsForTheStep)
{
    hero.calcHP = 100;
    Give(hero, Buff::CountPhoenix, 0.3f);
    Give(hero, Buff::YellowOath);
    const auto delta = ChangeHP(hero, -500, &foe);

    EXPECT_EQ(delta->changeHP, -500);
    // The revival gives 1 point plus 0.3 of 1000. As a float 0.3 is slightly more than 0.3, which
    // shows up as the 11 millionths.
    EXPECT_EQ(Truncate64(delta->currentHP * 1e6), 301000011);
    EXPECT_EQ(Describe(hero), "301 YellowOath");
    EXPECT_EQ(ChangeHP(hero, -500, &foe)->changeHP, 0);
}

TEST_F(HPChangeTest, ADeathDrawsForEachRevivingPassiveAndACorpseForNothing)
{
    ChangeHP(hero, -1000, &foe);
    // The draws are counted from the seed, so the second hit on the corpse must leave the number
    // at 5.
    EXPECT_EQ(Draws(), 5);
    ChangeHP(hero, -1000, &foe);
    EXPECT_EQ(Draws(), 5);
    EXPECT_EQ(hero.dieCount, 1);

    // The last of a team can't seal its soul.
    ChangeHP(ally, -1000, &foe);
    EXPECT_EQ(Draws(), 9);
}

TEST_F(HPChangeTest, APassiveSealsTheSoulAndAnAllysDeathFreesIt)
{
    const auto seal = Fires({{Target::TargetMe, {{.type = Effect::SealSoul, .turn = 3, .EffectPer = 0.5f}}}},
                            PassiveEffectActionType::Immediate);
    // The first passive may seal the soul once. The second fires at that moment and supplies the
    // buff with its three turns and its strength of 0.5.
    GivePassive(hero, {{PassiveActiveType::ConditionMaxCountEffect, 0, 1}, {PassiveActiveType::TimeAll_Passive}},
                {{Effect_SealSoul}});
    GivePassive(hero, {{PassiveActiveType::TimeEffect_SealSoul_Active}}, {seal});
    ChangeHP(hero, -1000, &foe);
    // A sealed soul takes no further buff, so DotHeal is missing from the description.
    Give(hero, Buff::DotHeal);
    EXPECT_EQ(Describe(hero), "1 SealSoul");

    EndTurn(hero);
    // The ally's death frees the soul, which gets 0.5 of 1000 on top of its 1 point.
    ChangeHP(ally, -1000, &foe);
    EXPECT_EQ(Describe(hero), "501 AddAttackRatio AddCriticalRatio");
}

TEST_F(HPChangeTest, ASealWithoutStrengthGivesNoneToTheFreedSoul)
{
    Give(hero, Buff::SealSoul, {.turn = 2, .EffectPer2 = 0});
    ChangeHP(ally, -1000, &foe);
    EXPECT_EQ(Describe(hero), "1000");
}

TEST_F(HPChangeTest, AHitOfNothingIsNoHealAndReachesNoGuardian)
{
    std::vector<Buff> told;
    hero.OnNotice.Subscribe(&battle, [&](const UnitNotice& notice) { told.push_back(notice.buffType); });
    Give(hero, Buff::HealImmune);
    ChangeHP(hero, 0, &foe);
    EXPECT_THAT(told, testing::IsEmpty());
    ChangeHP(hero, 10, &ally);
    EXPECT_THAT(told, testing::ElementsAre(Buff::HealImmune));

    // The first shield alone absorbs 20 of its 100, so nothing is left to share and the change
    // holds no entry for the ally.
    Shelter();
    EXPECT_THAT(ChangeHP(hero, -20, &foe)->changeUnit, testing::IsEmpty());
}

TEST_F(HPChangeTest, NobodyAnswersAFoeWhoHasLeftWithHisWave)
{
    GivePassive(hero, {{PassiveActiveType::TimeDeffenceAttackEnermy_Active}},
                {Fires({{Target::AttackUnit, {{.EffectPer = 1}}}})});
    Give(hero, Buff::Poison, 1, &foe);
    // The poison's creator leaves the list and another foe takes the field. The poison still costs
    // 100, but the passive that strikes back finds no attacker and must not pick the newcomer.
    std::erase(battle.unitScriptList, Link<BasePlayUnit>(&foe));
    AddFoe();
    EndTurn(hero);
    EXPECT_EQ(Describe(hero), "900 Poison");
    EXPECT_TRUE(actions.empty());
    EXPECT_EQ(hero.dealmeta.def, 100) << "it has hurt all the same";
}

// In a party raid the allies of two teams stand at the same places.
TEST_F(HPChangeTest, ADeathIsAnsweredByThePartnersHeroAtTheSamePlace)
{
    ally.team = UnitTeam::Team3p;
    ally.position = hero.position;
    GivePassive(ally, {{PassiveActiveType::TimeAllyDie_Active}},
                {Fires({{Target::TargetMe, {{.type = Effect::BuffAP, .turn = 1}}}}, PassiveEffectActionType::Immediate)});
    ChangeHP(hero, -1000, &foe);
    EXPECT_EQ(Describe(ally), "1000 AddAttackRatio");
}

TEST_F(HPChangeTest, ARevivingPassiveIsAnsweredAtItsOwnMomentOnly)
{
    using enum PassiveActiveType;
    const std::pair<PassiveEffectType, PassiveActiveType> revivals[] = {{Effect_YellowOath, TimeEffect_YellowOath_Active},
                                                                        {Effect_SealSoul, TimeEffect_SealSoul_Active},
                                                                        {Effect_Nightmare, TimeEffect_Nightmare_Active}};
    for (const auto& [effect, ownMoment] : revivals)
        for (const auto& [other, moment] : revivals) {
            // Each of the nine pairs needs a fresh battle, or buffs and used-up passives would
            // carry over. From here on the units added in the loop take the place of the
            // fixture's.
            Reset();
            BasePlayUnit& fallen = AddHero();
            // A second hero has to stand, because the last of a team can't seal its soul.
            AddHero(Place::EFront_2);
            GivePassive(fallen, {{ConditionMaxCountEffect, 0, 1}, {TimeAll_Passive}}, {{effect}});
            GivePassive(
                fallen, {{moment}},
                {Fires({{Target::TargetMe, {{.type = Effect::DotHeal, .turn = 3}}}}, PassiveEffectActionType::Immediate)});
            ChangeHP(fallen, -1000, &AddFoe());
            EXPECT_EQ(ContainsBuff(fallen, Buff::DotHeal), moment == ownMoment) << EnumName(effect) << EnumName(moment);
        }
}

TEST_F(HPChangeTest, EveryWayOfDyingCountsOnceAndIsRecorded)
{
    const auto rejoices = Fires({{Target::TargetMe, {{.type = Effect::BuffAP, .turn = 1}}}}, PassiveEffectActionType::Immediate);
    GivePassive(foe, {{PassiveActiveType::TimeEnermyDie_Active}}, {rejoices});
    hero.calcHP = 900.1; // a float is a little less
    Give(hero, Buff::Zombie, {.turn = 1});
    Give(ally, Buff::SealSoul, {.turn = 1});
    ally.AddSkillNeedUnitState(SkillNeedUnitState::SealSoulState);
    battle.unitCalcChangeID = 7;
    // The ally goes first: his seal runs out and he dies. The hero's death before that would have
    // freed the sealed soul instead.
    for (BasePlayUnit* unit : {&ally, &hero}) {
        const auto delta = EndTurn(*unit);
        EXPECT_EQ(Describe(*unit), "dead");
        EXPECT_TRUE(delta->isDie);
        EXPECT_EQ(delta->unitDieCount, 1);
        // The change must carry the latest number handed out, so the battle's next number is one
        // higher.
        EXPECT_EQ(delta->unitCalcChangeID + 1, battle.unitCalcChangeID);
    }
    EXPECT_EQ(Describe(foe), "1000 AddAttackRatio");

    // The fatal hit sets off a second one before it has been settled.
    const auto answer = Fires({{Target::TargetMe, {{.EffectPer = 1}}}}, PassiveEffectActionType::Immediate);
    GivePassive(foe, {{PassiveActiveType::TimeDeffenceAttackEnermy_Active}}, {answer});
    EXPECT_EQ(ChangeHP(foe, -1000, &hero)->unitDieCount, 1);
}

TEST_F(HPChangeTest, AHealCounterHurtsTheHealerAndDoesNotAnswerItself)
{
    hero.calcHP = 500;
    Give(ally, Buff::HealCounter, 0.5f, &foe);
    // The foe has a counter as well, so the ally's loss could set off a second one if counters
    // answered each other.
    Give(foe, Buff::HealCounter, 0.5f, &ally);
    ChangeHP(hero, 200, &ally);
    EXPECT_EQ(hero.calcHP, 500);
    // The heal of 200 is refused and half of it, 100, is taken from the healer.
    EXPECT_EQ(ally.calcHP, 900);

    Seed();
    ChangeHP(hero, 0, &ally);
    EXPECT_EQ(Draws(), 2);
}

TEST_F(HPChangeTest, AHitFeedsAVampireIsGatheredForReflectionAndMayStun)
{
    foe.calcHP = 500;
    GivePassive(foe, {}, {{Effect_Vampire, 1, 0.5f}});
    Give(hero, Buff::DebuffPandora, 1);
    Give(hero, Buff::DamageReflection);
    Give(hero, Buff::FlowReversal, 1);
    ChangeHP(hero, -100, &foe);

    // The hit of 100 grows to 200 under the hero's debuff, and the vampire's half brings the foe
    // from 500 to 600.
    EXPECT_EQ(Describe(foe), "600 Sturn");
    EXPECT_EQ(GetBuff(hero, Buff::DamageReflection)->damageReflection, 200);
}

} // namespace
