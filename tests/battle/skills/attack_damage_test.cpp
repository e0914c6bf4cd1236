/*
 * Pins down the damage of a single attack to exact numbers, together with the count of random
 * draws it takes. The first tests use a fixed hero and foe and compare the recorded delta, the
 * packet made from it and the draws. The table then starts from a plain hit of 100 and changes one
 * part of the formula per case, relying on the known first draws of the seed.
 */
#include "battle/steps/play_game_packet.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "support/skill_test.h"

namespace {

class AttackDamage : public SkillTest {
protected:
    static constexpr UnitSkillPartData Strike{.type = Effect::Attack, .EffectPer = 1.4f, .CheckAddEffect = false};

    AttackDamage()
    {
        Set(hero, {{Ability::AP, 1246}, {Ability::SkillDamage, 0.15}});
        Set(foe, {{Ability::HP, 5000}, {Ability::Armor, 123}});
    }

    // These initialisers run before the constructor's body, so both units exist when their
    // abilities are set.
    BasePlayUnit& hero = AddHero();
    BasePlayUnit& foe = AddFoe();
};

TEST_F(AttackDamage, AnAttackWithAFailedStunMakesSevenDrawsAndThisDelta)
{
    const auto step = Act(hero, {{Target::Enermy1, {Strike, {.type = Effect::Sturn, .targetPer = 0.3f, .turn = 2}}}});

    const auto delta = step.actionSkill.at(0)->addAction.at(0)->unitTagetPacket.at(0);
    // The expected value is a single-precision number written out in full, which is why it can be
    // compared exactly.
    EXPECT_EQ(delta->changeHP, -1356.7301025390625);
    EXPECT_EQ(Draws(), 7);
    const auto packet = PlayGamePacket::Of(PlayPacketClassType::ENextPlayChainSyncInfo, *delta);
    // HP travels as whole millionths with the rest cut off: -1356.7301025 becomes -1356730102, and
    // the 3643.2698974 left of 5000 becomes 3643269897.
    EXPECT_THAT(std::span(packet->data).subspan(2),
                testing::ElementsAre(1, 1, 0, 0, 0, 0, 1, 0, -1356730102, 3643269897, 0, 2, 0, 0, 1, 104, 0, 0, 0, 0, 0));
}

TEST_F(AttackDamage, AStunThatLandsDrawsForImmunityAndForNoCounterAttack)
{
    Act(hero, {{Target::Enermy1, {Strike, {.type = Effect::Sturn, .targetPer = 0.6f, .turn = 2}}}});

    EXPECT_TRUE(ContainsBuff(foe, Buff::Sturn));
    // A stun that fails also comes to 7 draws, so only the buff tells the two outcomes apart.
    EXPECT_EQ(Draws(), 7);
}

TEST_F(AttackDamage, ACriticalHitThroughBrokenArmour)
{
    // These abilities add to those from the constructor; the attack of 1246 still counts.
    Set(hero, {{Ability::CriticalRatio, 0.8},
               {Ability::CriticalBaseDamage, 0.5},
               {Ability::CriticalDamage, 0.1},
               {Ability::ArmorBreak, 0.25}});
    Set(foe, {{Ability::DamageReduction, 0.1}});
    const auto step = Act(hero, {{Target::Enermy1, {Strike}}});

    const auto delta = step.actionSkill.at(0)->addAction.at(0)->unitTagetPacket.at(0);
    EXPECT_EQ(delta->changeHP, -2324.166015625);
    EXPECT_TRUE(delta->critical);
    EXPECT_EQ(Draws(), 6);
}

// The first draws of the seed are 0.726 for the element, 0.817 for the block and 0.768 for a critical hit.
TEST_F(AttackDamage, EachFactorOfTheFormula)
{
    using enum PassiveEffectType;
    using Unit = BasePlayUnit&;
    struct Case {
        const char* name;
        ElementType foeElement; // against fire
        std::function<void(Unit, Unit)> arrange;
        double damage;
    };
    const auto none = ElementType::None;
    const Case cases[] = {
        {"armour takes 95 % at most", none, [](Unit, Unit t) { Set(t, {{Ability::Armor, 9999}}); }, 5},
        {"levels count up to 150", none, [](Unit a, Unit t) { a.unitInfo->Level = 200, Set(t, {{Ability::Armor, 1590}}); }, 50},
        {"reductions together take 70 % at most", none,
         [](Unit, Unit t) {
             // The two reductions of 0.5 would cancel the hit, but the limit of 0.7 lets 30 of 100
             // through.
             Set(t, {{Ability::DamageReduction, 0.5}});
             GivePassive(t, {}, {{Effect_DamageReduction_Fire, 1, 0.5f}});
         },
         30},
        {"the advantage adds its ratio, its damage and 20 % critical chance", ElementType::Tree,
         [](Unit a, Unit) {
             // The chance of 0.6 rises to 0.8, above the draw of 0.768, so the hit is critical:
             // 100 times 1.1, doubled, is 220, and the 0.3 adds 30.
             Set(a, {{Ability::TargetAP_Ratio_Entimental, 0.1},
                     {Ability::TargetAP_Damage_Entimental, 0.3},
                     {Ability::CriticalRatio, 0.6},
                     {Ability::CriticalBaseDamage, 1}});
         },
         250},
        {"the disadvantage is blocked more and critical less", ElementType::Water,
         [](Unit a, Unit t) {
             // A critical chance of 1 must sink below the draw of 0.768 and a block chance of 0.4
             // rise above 0.817. The block then takes a quarter.
             Set(a, {{Ability::CriticalRatio, 1}, {Ability::CriticalBaseDamage, 1}});
             Set(t, {{Ability::Block, 0.4}, {Ability::BlockEffect, 0.25}});
         },
         75},
        {"a passive forces the advantage", ElementType::Water,
         [](Unit a, Unit) {
             // The passive's 0.8 beats the element draw of 0.726, so the ratio of 0.1 applies
             // although water has the upper hand.
             Set(a, {{Ability::TargetAP_Ratio_Entimental, 0.1}});
             GivePassive(a, {{PassiveActiveType::TimeAttackDamage_Passive}}, {{Effect_Elimental, 1, 0.8f}});
         },
         110},
        {"role, boss and hero add up", none,
         [](Unit a, Unit t) {
             t.roleType = EUnitRoleplayType::RoleplayType3, t.isBoss = t.isHero = true;
             // 0.4, 0.2 and 0.1 less the foe's 0.05 make 0.65.
             Set(a, {{Ability::TargetAP_Ratio_RoleplayType3, 0.4},
                     {Ability::TargetAP_Ratio_Boss, 0.2},
                     {Ability::TargetAP_Ratio_Hero, 0.1}});
             GivePassive(t, {}, {{DeffenceAdd_TargetAP_Ratio_RoleplayType3, 1, 0.05f}});
         },
         165},
        {"the bonus against damage over time counts twice there", none,
         [this](Unit a, Unit t) {
             // 0.1 counted twice and 0.01 for poison make 0.21. The 9 stays out because the foe
             // does not burn.
             GivePassive(
                 a, {}, {{DamageAdd_TargetDotDamage, 1, 0.1f}, {DamageAdd_TargetPoison, 1, 0.01f}, {DamageAdd_TargetBurn, 1, 9}});
             Give(t, Buff::DotDamage), Give(t, Buff::Poison);
         },
         121},
        {"buffs that are used up", none,
         [this](Unit a, Unit) {
             Set(a, {{Ability::CriticalDamage, 0.5}});
             Give(a, Buff::CountCriticalAttack, 1), Give(a, Buff::CountAddSkillDamage, 0.5f);
         },
         300},
    };
    for (const Case& test : cases) {
        Reset();
        Unit attacker = AddHero(Place::EFront_1, ElementType::Fire);
        Unit target = AddFoe(Place::EFront_1, test.foeElement);
        test.arrange(attacker, target);
        // Seeding comes last, so that draws made while arranging the case cannot shift those of
        // the attack.
        Seed();
        Act(attacker, {{Target::Enermy1, {{.EffectPer = 1, .CheckAddEffect = false}}}});
        EXPECT_NEAR(1000 - target.calcHP, test.damage, 0.001) << test.name;
        // Full HP and no buff behind it: whatever the attacker was given for one use is gone.
        EXPECT_EQ(Describe(attacker), "1000") << test.name;
    }
}

} // namespace
