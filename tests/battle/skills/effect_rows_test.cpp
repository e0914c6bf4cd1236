/*
 * Runs skill effects one at a time against a small fixed scene and compares everything that
 * changed with one line of text. A row names the effect, the buffs both sides hold beforehand and
 * the expected state of user, foe and random draws; the helper rebuilds the battle for each row.
 * What does not fit into a row, such as several targets, several parts in one skill, mana or a
 * resurrection, has a test of its own.
 */
#include "battle/core/play_base_team.h"
#include "battle/units/held_buffs.h"
#include "support/skill_test.h"

namespace {

class EffectRows : public SkillTest {
protected:
    // A number after a buff's name, as in StigmaBullet*2, is its stack; equal buffs that do not
    // stack are listed one by one.
    struct Case {
        UnitSkillPartData part;
        std::vector<Buff> userBuffs;
        std::vector<Buff> foeBuffs;
        const char* outcome; // the user, the foe, and the number of draws
    };

    // The user has 400 of 1000 HP and 100 attack, the foe 1500 of 2000.
    void Expect(std::initializer_list<Case> cases)
    {
        for (const Case& test : cases) {
            Reset();
            BasePlayUnit& user = AddHero();
            BasePlayUnit& foe = AddFoe();
            Set(foe, {{Ability::HP, 2000}});
            user.calcHP = 400;
            foe.calcHP = 1500;
            for (const auto type : test.userBuffs)
                Give(user, type);
            for (const auto type : test.foeBuffs)
                Give(foe, type);

            // Buffs are given before the seed is set, so the draws counted and used belong to the
            // effect alone.
            Seed();
            Act(user, {{Target::Enermy1, {test.part}}}, UnitSkillType::SpecialSkill);
            EXPECT_EQ(fmt::format("{} | {} | {}", Describe(user), Describe(foe), Draws()), test.outcome)
                << EnumName(test.part.type);
        }
    }

    // A chance of 1 is the default, so rows that test a failure or a raised chance pass their own.
    // Every part lasts 2 turns.
    static UnitSkillPartData Part(Effect type, float value = 1, float value2 = -1, std::int32_t count = 1, float chance = 1)
    {
        return {.type = type, .targetPer = chance, .turn = 2, .count = count, .EffectPer = value, .EffectPer2 = value2};
    }
};

// A change of HP draws once, an added attack twice more, and a debuff twice. The seed's draws begin 0.73, 0.82, 0.77.

TEST_F(EffectRows, Damage)
{
    using enum Buff;
    // Each loss can be worked out from the starting HP. PoisonExplosion with a chance of 0.7 fails
    // against the first draw of 0.73 and so ends after one draw. TargetCurrentHPPerDamage goes by
    // the HP the foe has lost: half of 500 is 250, unless the second value limits it to twice the
    // attack, 200. CurrentHPReduce takes 399 from the user, leaving 1, and twice that, 798, from
    // the foe.
    Expect({
        {Part(Effect::TrueDamageAttack, 1, 1), {}, {}, "400 | 1330 | 3"},
        {Part(Effect::CompareHighHPAddDamage), {}, {}, "400 | 1500 | 0"},
        {Part(Effect::DebuffAddDamage), {Poison}, {}, "400 Poison | 1400 | 3"},
        {Part(Effect::DebuffCountAddDamage, 1, -1, 2), {}, {Poison, Burn, Sturn}, "400 | 1300 Poison Burn Sturn | 3"},
        {Part(Effect::PoisonExplosion), {}, {Poison, Burn, Poison}, "400 | 1300 Burn | 3"},
        {Part(Effect::PoisonExplosion, 1, -1, 1, 0.7f), {}, {Poison}, "400 | 1500 Poison | 1"},
        {Part(Effect::ClearBuffAddDamage), {}, {DotHeal, Nightmare, Poison}, "400 | 1400 Nightmare Poison | 3"},
        {Part(Effect::ClearDebuffAddDamage), {Burn, Poison}, {}, "400 | 1300 | 3"},
        {Part(Effect::Vampire, 1, 0.5f), {}, {}, "450 | 1400 | 4"},
        {Part(Effect::AttackCriticalVampire, 1, 0.5f), {}, {}, "400 | 1400 | 3"},
        {Part(Effect::AttackerDamagedCurrentHPPerDamage, 0.5f), {}, {}, "400 | 1200 | 1"},
        {Part(Effect::TargetMaxHPPerDamage, 0.5f), {}, {}, "400 | 500 | 1"},
        {Part(Effect::TargetMaxHPPerDamage, 0.5f, 0.25f), {}, {}, "400 | 1250 | 1"},
        {Part(Effect::TargetCurrentHPPerDamage, 0.5f, 9), {}, {}, "400 | 1250 | 1"},
        {Part(Effect::TargetCurrentHPPerDamage, 0.5f, 2), {}, {}, "400 | 1300 | 1"},
        {Part(Effect::ClearBuffAddHPPerDamage, 0.125f, 0.375f), {}, {DotHeal, DotHeal}, "400 | 1125 | 1"},
        {Part(Effect::HealAndTargetDamage, 0.5f, 2), {}, {}, "500 | 1300 | 2"},
        {Part(Effect::HealAndTargetDamage, 0.25f, 2), {}, {}, "400 | 1500 | 0"},
        {Part(Effect::CurrentHPReduce, 2), {}, {}, "1 | 702 | 2"},
        {Part(Effect::SealSoul), {}, {TurnDamageImmune}, "400 | dead TurnDamageImmune | 1"},
    });
}

TEST_F(EffectRows, HealsAndBuffs)
{
    using enum Buff;
    // HPPerHeal goes by the user's 1000 HP, so 0.25 heals 250, while EraseDebuffHeal goes by the
    // foe's 2000, so 0.125 also heals 250. A count of -1 makes EraseDebuff remove all but the
    // stigma, yet EraseDebuffHeal does nothing with it. With a chance of 0, BuffPoisonPer100 lands
    // only if the user holds a buff. A silenced user does not even draw for the stun, whereas an
    // immune foe costs both draws.
    Expect({
        {Part(Effect::HPPerHeal, 0.25f), {}, {}, "400 | 1750 | 1"},
        {Part(Effect::EraseDebuffHeal, 0.125f, -1, 1), {}, {Poison, Burn}, "400 | 1750 Burn | 2"},
        {Part(Effect::EraseDebuffHeal, 0.125f, -1, -1), {}, {Burn}, "400 | 1500 Burn | 0"},
        {Part(Effect::EraseBuff, 1, -1, 0), {}, {DotHeal}, "400 | 1500 DotHeal | 0"},
        {Part(Effect::EraseDebuff, 1, -1, -1), {}, {Poison, StigmaGuardian, Burn}, "400 | 1500 StigmaGuardian | 0"},
        {Part(Effect::BuffDelTurn), {}, {DotHeal, CountPhoenix, Burn}, "400 | 1500 CountPhoenix Burn | 0"},
        {Part(Effect::CopyBuffCondition), {}, {Burn, DotHeal, Shield}, "400 DotHeal | 1500 Burn DotHeal Shield | 0"},
        {Part(Effect::CopyBuffConditionTarget), {DotHeal, Shield}, {}, "400 DotHeal Shield | 1500 Shield | 1"},
        {Part(Effect::CopyDebuffCondition), {}, {Burn, Sturn}, "400 | 1500 Burn Sturn Burn | 2"},
        {Part(Effect::AbsorptionDebuffCondition), {}, {Burn, Poison}, "400 Burn | 1500 Poison | 1"},
        {Part(Effect::TargetDamageTransfer), {}, {}, "400 DamageTransfer | 1500 | 0"},
        {Part(Effect::PoisonBleedingBurn3n1), {}, {}, "400 | 1500 Poison | 3"},
        {Part(Effect::RandomBleeding, 1, -1, 2, 0), {}, {}, "400 | 1500 Bleeding*2 Bleeding*2 | 6"},
        {Part(Effect::BuffPoisonPer100, 1, -1, 1, 0), {}, {}, "400 | 1500 | 2"},
        {Part(Effect::BuffPoisonPer100, 1, -1, 1, 0), {DotHeal}, {}, "400 DotHeal | 1500 Poison | 2"},
        {Part(Effect::Poison), {}, {DotDamageImmune}, "400 | 1500 DotDamageImmune | 1"},
        {Part(Effect::Sturn), {}, {SturnImmune}, "400 | 1500 SturnImmune | 2"},
        {Part(Effect::Sturn), {Silence}, {}, "400 Silence | 1500 | 0"},
    });
}

TEST_F(EffectRows, OneCriticalHitIsEnoughToStrengthen)
{
    for (const bool isCritical : {false, true}) {
        Reset();
        BasePlayUnit& user = AddHero();
        AddFoe();
        Set(user, {{Ability::CriticalRatio, isCritical ? 1 : 0}});
        // The order matters: the second entry asks whether the attack before it was critical, and
        // strengthens the user only then.
        Act(user, {{Target::Enermy1, {{.EffectPer = 1, .CheckAddEffect = false}}},
                   {Target::TargetMe, {Part(Effect::CriticalAtkAddAttackRatio)}}});
        EXPECT_EQ(ContainsBuff(user, Buff::AddAttackRatio), isCritical);
    }
}

TEST_F(EffectRows, Stigmas)
{
    using enum Buff;
    // Several stigmas act only once enough of them are there. The second StigmaBullet merely
    // stacks, while the third uses them up, hits for 100 and stuns, which takes 3 and 2 draws. The
    // third StigmaFlower heals the user by half of 1000 HP, from 400 to 900. BlewUpStigmaLuckyCoin
    // spends its two coins for 200 damage, and BlewUpStigmaLuckyCoin2 deals the same but keeps
    // them.
    Expect({
        {Part(Effect::BlewUpStigmaLuckyCoin), {StigmaLuckyCoin, StigmaLuckyCoin}, {}, "400 | 1300 | 3"},
        {Part(Effect::BlewUpStigmaLuckyCoin2), {StigmaLuckyCoin, StigmaLuckyCoin}, {}, "400 StigmaLuckyCoin*2 | 1300 | 3"},
        {Part(Effect::BlewUpStigmaBlood), {}, {StigmaBlood, StigmaBlood}, "400 | 1300 | 3"},
        {Part(Effect::BlewUpStigmaCrow2), {}, {}, "400 | 1500 StigmaCrow | 0"},
        {Part(Effect::BlewUpStigmaCrow2), {}, {StigmaCrow}, "400 | 1400 StigmaCrow | 3"},
        {Part(Effect::BlewUpStigmaCrow3), {}, {StigmaCrow}, "400 | 1500 DotDamage | 2"},
        {Part(Effect::StigmaBullet), {}, {StigmaBullet}, "400 | 1500 StigmaBullet*2 | 0"},
        {Part(Effect::StigmaBullet), {}, {StigmaBullet, StigmaBullet}, "400 | 1400 Sturn | 5"},
        {Part(Effect::StigmaFlower, 1, 0.5f), {}, {StigmaFlower, StigmaFlower}, "900 | 1500 TickBuffIgnoreDDReduction | 1"},
        {Part(Effect::StigmaFreezing, 2.5f), {}, {StigmaFreezing}, "400 | 1500 StigmaFreezing*2 | 0"},
        {Part(Effect::StigmaMana, 2.5f, 3.9f), {}, {StigmaMana}, "400 | 1500 | 0"},
    });
    // The row text does not show mana, so it is read from the battle that the last row leaves
    // behind. StigmaMana therefore has to stay last. Its 3.9 is cut to 3.
    EXPECT_EQ(battle.GetBaseTeam(UnitTeam::Team2p)->currentMana.Value(), 3);
}

TEST_F(EffectRows, ASplitAttackWeakensWithEachTargetAndFailsAtFour)
{
    BasePlayUnit& user = AddHero();
    std::vector<double> damages;
    for (const auto place : {Place::EFront_1, Place::EFront_2, Place::EBack_1, Place::EBack_2}) {
        // The battle is not reset between rounds, so earlier foes carry older wounds. The newest
        // one has taken only the latest attack, and its loss is the damage per target for 1, 2, 3
        // and 4 foes.
        const BasePlayUnit& foe = AddFoe(place);
        Act(user, {{Target::EnermyAll, {Part(Effect::AttackTargetCount)}}});
        damages.push_back(1000 - foe.calcHP);
    }
    EXPECT_THAT(damages, testing::ElementsAre(100, 50, 25, 0));
}

TEST_F(EffectRows, ManaDrawsEvenWhenItIsCertainAndADebuffIsLengthenedOnce)
{
    BasePlayUnit& user = AddHero();
    Give(user, Buff::Burn);
    Seed();
    const auto step = Act(
        user, {{Target::TargetMe, {Part(Effect::AddMana, 2.7f), Part(Effect::DebuffAddTurn), Part(Effect::DotDamageAddTurn)}}});

    // The one draw is for the mana, so the two parts that lengthen the debuff draw nothing. The
    // 2.7 mana is cut to 2.
    EXPECT_EQ(Draws(), 1);
    EXPECT_EQ(step.actionSkill.at(0)->addAction.at(0)->teamChangeInfo.at(0)->currentMana, 2);
    EXPECT_EQ(GetBuff(user, Buff::Burn)->Turn, 4);
}

TEST_F(EffectRows, AResurrectionIsRecordedAlsoWhenItsHealFails)
{
    BasePlayUnit& user = AddHero();
    BasePlayUnit& fallen = AddHero(Place::EFront_2);
    for (const auto& [chance, hp] : {std::pair(0.0f, 1), {1.0f, 501}}) {
        // The loss of 5000 is more than the unit can have, so it dies in both rounds, also after
        // its first return.
        const auto death = ChangeHP(fallen, -5000, nullptr);
        const auto step = Act(user, {{Target::Ally1Die, {Part(Effect::Resurrection, 0.5f, -1, 1, chance)}}});

        const auto delta = step.actionSkill.at(0)->addAction.at(0)->unitTagetPacket.at(0);
        EXPECT_FALSE(delta->isDie);
        // Rising alone gives 1 HP. If the heal succeeds, half of 1000 is added, which makes 501.
        EXPECT_EQ(delta->currentHP, hp);
        EXPECT_EQ(delta->isChangeHP, ChangetHPType::Heal);
        // The number follows directly on that of the death, so the return is recorded as one
        // single change.
        EXPECT_EQ(delta->unitCalcChangeID, death->unitCalcChangeID + 1);
    }
}

} // namespace
