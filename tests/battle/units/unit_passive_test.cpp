/*
 * Covers passives from the moment they are given: the roll that fixes their effects, the stats
 * they change, the conditions under which they fire, the count of their uses and the choice of who
 * receives them. GivePassive appends to the hero's list, and the tests then ask for a sum, check a
 * trigger against an event, or fire the passives through EffectPassiveSkillCalc. The expected
 * values rest on the seed and on units with 1000 points and an attack of 100.
 */
#include "battle/core/play_base_team.h"
#include "battle/units/held_passives.h"
#include "battle/units/skill_passive_target.h"
#include "battle/units/unit_passive.h"
#include "battle/units/unit_stats.h"
#include "support/skill_test.h"

namespace {

using enum PassiveActiveType;
using enum PassiveEffectType;
using enum UnitPassiveCheckTime;

// The hero's element is fixed because one of the target groups selects by it.
class UnitPassiveTest : public SkillTest {
protected:
    BasePlayUnit& hero = AddHero(Place::EFront_1, ElementType::Fire);
    BasePlayUnit& foe = AddFoe();
};

// The passives' rolls are 0.7262 and 0.8173.
TEST_F(UnitPassiveTest, ValuesStackOrNotAndTheRollDecidesThemForGood)
{
    // Each effect holds its type, its chance and its value. The first passive rolls 0.7262, which
    // passes 1 and 0.8 but not 0.7262 itself, so its vampire value is 1 + 2. The second rolls
    // 0.8173 and keeps the 1.
    const std::vector<PassiveEffectInfo> effects = {{Effect_Vampire, 1, 1},
                                                    {Effect_Vampire, 0.8f, 2},
                                                    {Effect_Vampire, 0.7262f, 100},
                                                    {Effect_NotDuplication_HealAdd, 1, 1},
                                                    {Effect_NotDuplication_HealAdd, 0.8f, 2}};
    GivePassive(hero, {}, effects);
    GivePassive(hero, {}, effects);
    EXPECT_EQ(GetPassivePer(hero, Effect_Vampire), 4);
    // This type doesn't stack: the largest value counts, not the sum of 4.
    EXPECT_EQ(GetPassivePer(hero, Effect_NotDuplication_HealAdd), 2);
    // One draw for each passive covers its five effects, and asking for the values draws nothing
    // more.
    EXPECT_EQ(Draws(), 2);

    Give(hero, Buff::PassiveLock);
    // The lock silences the first passive, and the second is exempt with its value of 1.
    hero.passives[1]->isIgnoredPassiveLock = true;
    EXPECT_EQ(GetPassivePer(hero, Effect_Vampire), 1);
}

TEST_F(UnitPassiveTest, AStatTakesTheTeamsPassivesAndThenTheBuffs)
{
    GivePassive(hero, {}, {{StatAdd_AP_Ratio, 1, 0.5f}, {StatAdd_AP, 1, 30}, {StatAdd_AP_Ratio_HPPer, 1, 0.125f}});
    const auto ofTeam = [](PassiveEffectType type) { return Ref<PassiveEffectInfo>::Of({type, 1, 0.5f}); };
    // The team's ratio of -0.5 multiplies the hero's own 1.5. Its share of hit points isn't taken
    // into the attack, which would otherwise grow by another 500.
    hero.teamInfo->AddPassive(battle, {.effectGroup = {ofTeam(StatDel_AP_Ratio), ofTeam(StatAdd_AP_Ratio_HPPer)}}, -1, false);
    Give(hero, Buff::AddAttackRatio, 1);

    // The buff doubles 105 to 210, and the hero's 0.125 of 1000 points is added afterwards,
    // untouched by the buff: 335.
    EXPECT_EQ(GetAttackAP(hero), (100 * 1.5 * 0.5 + 30) * 2 + 125);
    EXPECT_EQ(hero.dealmeta.atkCnt, 1);
}

TEST_F(UnitPassiveTest, Triggers)
{
    hero.calcHP = 500;
    Give(hero, Buff::Isolation);
    Give(foe, Buff::Poison);
    struct Case {
        PassiveActiveInfo trigger;
        PassiveEvent event;
        bool holds;
    };
    // Limits are inclusive: the second link meets a chain limit of 2, and 500 of 1000 points meets
    // 0.5. An event that lacks the unit a condition asks about doesn't hold. The level condition
    // looks at the attacker, so giving the same foe as target isn't enough.
    const Case cases[] = {
        {{TimeChainLT_Active, 0, 2}, {Active_Chain2}, true},
        {{TimeChainLT_Active, 0, 2}, {Active_Chain3}, false},
        {{TimeChainLT_Active, 0, 2}, {Active_AttackStart}, false},
        {{TimeChainMT_Active, 0, 2}, {Active_Skill}, false},
        {{ConditionHPLT, 0.5f}, {.unit = &hero}, true},
        {{ConditionHPLT, 0.5f}, {}, false},
        {{ConditionTargetHPLT, 0.5f}, {.unit = &hero, .target = &foe}, false},
        {{ConditionMaxCountEffect, 0, 0}, {}, false},
        {{ConditionImpossibilitySkill}, {.unit = &hero}, false},
        {{ConditionTargetNotLossOfSight}, {.unit = &hero}, false},
        {{ConditionTargetLevelMT, 0, 10}, {.target = &foe}, false},
        {{ConditionTargetLevelMT, 0, 10}, {.attackUnit = &foe}, true},
        {{ConditionAttackerBuffOrDeBuffType, 0, -1}, {.attackUnit = &foe}, true},
        {{ConditionAttackerBuffOrDeBuffType, 0, 0}, {.attackUnit = &foe}, false},
        {{ConditionAttackerBuffOrDeBuffType, 0, 1}, {.attackUnit = &hero}, false},
        {{ConditionAllyMe_Active, 0, 900'000}, {.unit = &foe}, false},
    };
    for (const Case& test : cases) {
        GivePassive(hero, {test.trigger}, {});
        // The list keeps growing, so the passive under test is the last one.
        EXPECT_EQ(hero.passives.back()->CheckTime(test.event), test.holds) << EnumName(test.trigger.type);
    }
}

TEST_F(UnitPassiveTest, AFiringCountsEvenWhenItsChanceFailsAndTheDeadFireOnlyIfAllowed)
{
    auto never = Fires({{Target::EnermyAll}});
    // With a chance of 0 the skill never takes place, yet each firing is still counted.
    never.targetPer = 0;
    GivePassive(hero, {{ConditionMaxTurnCountEffect, 0, 2}}, {never});
    UnitPassive& passive = *hero.passives[0];
    const auto delta = MultiPlayUnitChangeInfo::Of(hero);
    const auto usesAfterFiring = [&] {
        EffectPassiveSkillCalc(hero, Active_Die, nullptr, nullptr, *delta, actions, true);
        return delta->changePassive.at(0)->passiveCount;
    };

    // The limit is two uses a turn, so the third firing leaves the count at 2.
    for (const std::int32_t uses : {1, 2, 2})
        EXPECT_EQ(usesAfterFiring(), uses);
    // This clears the count of the turn but not the total, which goes on from 2 to 3 once the dead
    // hero is allowed to fire.
    PassiveInitTurnCount(hero, *delta);
    hero.isCalcDie = true;
    EXPECT_EQ(usesAfterFiring(), 2);
    passive.isDieActive = true;
    EXPECT_EQ(usesAfterFiring(), 3);
    EXPECT_TRUE(actions.empty());
}

TEST_F(UnitPassiveTest, AnIdThatHasArrivedIsNotTakenAgain)
{
    // Taking over a passive from a packet makes no roll. Its id of 900 also moves the counter that
    // buffs share, so the next buff gets 901.
    UnitPassive().InitPassive(&battle, UnitPassivePacket{.uidPassive = 900});
    EXPECT_EQ(Draws(), 0);
    Give(hero, Buff::DotHeal);
    EXPECT_EQ(hero.currentBuff.at(0)->uidBuff, 901);
}

TEST_F(UnitPassiveTest, WhoReceivesAPassive)
{
    using enum PassiveTargetType;
    foe.roleType = EUnitRoleplayType::RoleplayType3;
    // Entries of one kind are alternatives, while different kinds must hold together wherever they
    // stand in the list. An empty group selects everyone, and asking for a unit and a team at once
    // selects neither.
    const std::pair<std::vector<PassiveTargetInfo>, const char*> cases[] = {
        {{}, "hero foe own other "},
        {{{TargetRoleType, 0}, {TargetRoleType, 3}}, "hero foe "},
        {{{TargetRoleType, 0}, {TargetEnermyUnit}, {TargetRoleType, 3}}, "foe "},
        {{{TargetElimentalType, ToInt(ElementType::Fire)}}, "hero "},
        {{{TargetTeamEnermy}}, "own "},
        {{{TargetMe}, {TargetTeamAlly}}, ""},
    };
    for (const auto& [entries, expected] : cases) {
        SkillPassiveTarget::TargetGroup group;
        for (const auto& entry : entries)
            group.push_back(Ref<PassiveTargetInfo>::Of(entry));
        std::string selected;
        for (const auto& [unit, name] : {std::pair(&hero, "hero "), {&foe, "foe "}})
            selected += SkillPassiveTarget::SelectsUnit(group, hero, *unit) ? name : "";
        for (const auto& [team, name] : {std::pair(hero.team, "own "), {foe.team, "other "}})
            selected += SkillPassiveTarget::SelectsTeam(group, hero.team, team) ? name : "";
        EXPECT_EQ(selected, expected);
    }
}

} // namespace
