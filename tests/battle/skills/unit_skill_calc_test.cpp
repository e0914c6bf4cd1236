/*
 * Checks what one use of a skill brings about: which actions follow each other, which effects land
 * and what is told of them. Each test gives a hero and a foe skills, passives or buffs, calls Act,
 * and reads the actions returned together with the HP left on the units. A Strike takes 100 of a
 * unit's 1000 HP here, so the HP tells how many have landed.
 */
#include "battle/skills/unit_skill_calc.h"
#include "battle/units/held_skills.h"
#include "support/skill_test.h"

namespace {

using testing::ElementsAre;
using enum PassiveActiveType;

class UnitSkillCalcTest : public SkillTest {
protected:
    static constexpr UnitSkillPartData Strike{.EffectPer = 1, .CheckAddEffect = false};

    static std::vector<std::int32_t> SkillsOf(const SkillActions& actions)
    {
        std::vector<std::int32_t> skills;
        for (const auto& action : actions)
            skills.push_back(action->useSkill->skillID);
        return skills;
    }

    BasePlayUnit& hero = AddHero();
    BasePlayUnit& foe = AddFoe();
};

TEST_F(UnitSkillCalcTest, PassivesAndOneCounterAttackSurroundAChainSkillButNotASpecialOne)
{
    const auto before = Fires({{Target::DeffecnceUnit, {Strike}}});
    const auto after = Fires({{Target::TargetMe, {{.type = Effect::BuffAP, .turn = 1}}}});
    GivePassive(hero, {{TimeAttackStart_Active}, {ConditionMaxChainCountEffect, 0, 1}}, {before});
    GivePassive(hero, {{TimeAttackEnd_Active}, {ConditionMaxChainCountEffect, 0, 1}}, {after});
    const auto counter = AddSkill({{Target::EnermyAll, {Strike}}});
    // The hero can counter as well, and there are two foes who can, so a second counterattack or
    // an answer to the first would show as a further action.
    for (BasePlayUnit* unit : {&foe, &AddFoe(Place::EBack_1), &hero}) {
        Set(*unit, {{Ability::CountAttack, 1}});
        SetSkillSlot(*unit, counter, SkillSlot::Chain1, -1);
    }

    EXPECT_EQ(Act(hero, {{Target::EnermyAll, {Strike}}}, UnitSkillType::SpecialSkill).actionSkill.size(), 1u);
    const auto step = Act(hero, {{Target::EnermyAll, {Strike}}});

    EXPECT_THAT(SkillsOf(step.actionSkill),
                ElementsAre(before.intValue, GetSkillID(hero, SkillSlot::Chain1), after.intValue, counter));
    // The hero lost 100 to the single counterattack and holds the buff of the passive that fires
    // afterwards. The foe took three strikes: the special skill, the passive before the attack,
    // and the chain skill.
    EXPECT_EQ(Describe(hero), "900 AddAttackRatio");
    EXPECT_EQ(Describe(foe), "700");
}

TEST_F(UnitSkillCalcTest, ACounterAttackThatFailsStillTellsOfTheBuffItUsed)
{
    Give(foe, Buff::CountCounterAttack, 0);
    // The id has to be read before Act, which uses the buff up.
    const std::int32_t uid = foe.currentBuff.at(0)->uidBuff;
    const auto step = Act(hero, {{Target::Enermy1}});

    // The attack has no effects, so the foe keeps its HP; the removal of the buff is reported with
    // the attacker's own action.
    EXPECT_EQ(Describe(foe), "1000");
    EXPECT_THAT(step.actionSkill.at(0)->skillUnit->changeUnit.at(0)->removeBuff, ElementsAre(uid));
}

TEST_F(UnitSkillCalcTest, ControlBlindnessAndConditionsStopEffects)
{
    hero.maxSKP = 5;
    Give(hero, Buff::StigmaSturn);
    EXPECT_TRUE(Act(hero, {{Target::Enermy1, {Strike}}}).actionSkill.empty());
    EXPECT_EQ(Describe(hero), "1000");
    EXPECT_EQ(hero.currentSKP, 0);

    // It makes every main effect miss, and no added one.
    Give(hero, Buff::LossOfSight, {.turn = 1, .EffectPer = 1, .EffectPer2 = 0});
    // The shares double from one effect to the next, so the loss of HP tells which of them landed.
    Act(hero, {{Target::Enermy1,
                {Strike,
                 {.EffectPer = 0.01f},
                 {.EffectPer = 0.02f, .CheckAddEffect = false, .checkNotLossOfSight = true},
                 {.conditionType = UnitSkillConditionType::Die, .EffectPer = 0.04f},
                 {.conditionDefType = UnitSkillDefConditionType::CompareLowCurrentHP, .EffectPer = 0.08f},
                 {.conditionDefType = UnitSkillDefConditionType::ElementLose, .EffectPer = 0.16f}}}});
    // The loss of 11 is 1 + 2 + 8: the added effect, the one that heeds no blindness and the one
    // whose condition holds. The strike missed, and the effects worth 4 and 16 failed their
    // conditions.
    EXPECT_EQ(Describe(foe), "989");
    EXPECT_EQ(hero.currentSKP, 1);
}

TEST_F(UnitSkillCalcTest, AnswersWithoutEndAreCut)
{
    for (const auto when : {PassiveEffectActionType::Immediate, PassiveEffectActionType::Delay}) {
        // Each round begins with a new battle, so the units are reached through its list and not
        // through hero and foe.
        Reset();
        // Both units answer each hit with two more, so nothing in the setup ends the exchange; the
        // calculation has to stop it and log a single error.
        const auto answer = Fires({{Target::AttackUnit, {Strike, Strike}}}, when);
        for (BasePlayUnit* unit : {&AddHero(), &AddFoe()}) {
            unit->isTestUnit = true;
            GivePassive(*unit, {{TimeDeffence_Active}}, {answer});
        }
        const auto step = Act(*battle.unitScriptList[0], {{Target::Enermy1, {Strike}}});

        EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("without end")));
        EXPECT_TRUE(std::ranges::all_of(step.actionSkill, &PlaySkillAction::playEffect));
    }
}

TEST_F(UnitSkillCalcTest, ASkinMovesEveryMotionAndRowsWithoutARuleAreLeftOut)
{
    // The first group has a target type without a rule and the second an effect without one. What
    // remains is one group with one effect, and the 2 in the slot turns its motion into 200.
    const auto id =
        AddSkill({{static_cast<Target>(3), {Strike}}, {Target::Enermy1, {{.type = Effect::Roletype1AddDamage}, Strike}}});
    SetSkillSlot(hero, id, SkillSlot::Chain2, 2);

    const auto skill = GetSkillInfo(hero, SkillSlot::Chain2);
    ASSERT_EQ(skill->skill.size(), 1u);
    EXPECT_EQ(skill->skill[0].MotionID, 200);
    EXPECT_EQ(skill->skill[0].effectList.size(), 1u);
    EXPECT_THAT(TakeWarnings(), testing::Contains(testing::HasSubstr("Roletype1AddDamage")));
}

} // namespace
