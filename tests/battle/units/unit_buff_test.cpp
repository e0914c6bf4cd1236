/*
 * Follows buffs through their life: how a new one merges with those held, what it does as turns
 * end, when it runs out, how it is resisted and how it is synced from a packet. Give attaches a
 * buff, EndTurn or TickBuff lets it work, and Describe or a stat function shows the effect. The
 * units have 1000 points and an attack of 100 unless a test sets something else.
 */
#include "battle/units/unit_stats.h"
#include "content/rows/battle/skill_rows.h"
#include "data/rules/heroes/tables.h"
#include "support/skill_test.h"

namespace {

// Fire has the advantage over tree, which the test of resistance relies on. The other tests don't
// depend on it.
class UnitBuffTest : public SkillTest {
protected:
    BasePlayUnit& hero = AddHero(Place::EFront_1, ElementType::Tree);
    BasePlayUnit& foe = AddFoe(Place::EFront_1, ElementType::Fire);
};

TEST_F(UnitBuffTest, ANewBuffMergesByItsKind)
{
    BMUnit::heroTables->unitBuffDef[Buff::StigmaCrow] = Ref<BuffDefInfo>::Of({.maxCount = 4});
    // 3 and 2 would make 5, but the table allows 4.
    Give(hero, Buff::StigmaCrow, {.count = 3});
    Give(hero, Buff::StigmaCrow, {.count = 2});
    EXPECT_EQ(Describe(hero), "1000 StigmaCrow*4");

    Give(hero, Buff::AddAttackRatio, {.turn = 3, .EffectPer = 1});
    // A buff with fewer turns left doesn't replace the one held, so the attack stays at 100 * (1 +
    // 1). One with as many turns does, and a buff of another group counts beside it: 100 * (1 + 4
    // + 8) = 1300.
    Give(hero, Buff::AddAttackRatio, {.turn = 2, .EffectPer = 2});
    EXPECT_EQ(GetAttackAP(hero), 200);
    Give(hero, Buff::AddAttackRatio, {.turn = 3, .EffectPer = 4});
    Give(hero, Buff::AddAttackRatio, {.turn = 1, .EffectPer = 8, .GroupID = 1});
    EXPECT_EQ(GetAttackAP(hero), 1300);

    // Each buff adds 0.25 until the sum meets the limit of 0.6 in EffectPer2, so the third step
    // rises by 10 only.
    for (const float attack : {125, 150, 160, 160}) {
        Give(foe, Buff::AbsoluteOverlapAddAttackRatio, {.count = 1, .EffectPer = 0.25f, .EffectPer2 = 0.6f});
        EXPECT_FLOAT_EQ(GetAttackAP(foe), attack);
    }
}

TEST_F(UnitBuffTest, WhatEachClassDoesAtTheEndOfThreeTurns)
{
    const std::pair<Buff, const char*> cases[] = {
        {Buff::Burn, "475 Burn, 450, 450"},
        {Buff::DotTrueDamage, "475 DotTrueDamage, 450, 450"},
        {Buff::DotHeal, "750 DotHeal, 1000, 1000"},
        {Buff::AbsoluteTurnSelfForget, "500 AbsoluteTurnSelfForget, 100, 100"},
        {Buff::LightningBall, "500 LightningBall, 250, 250"},
        {Buff::Zombie, "500 Zombie, dead, dead"},
        {Buff::BlackOath, "500 BlackOath, 500 BlackOath, 500 BlackOath"},
        {Buff::CountPhoenix, "500 CountPhoenix, 500 CountPhoenix, 500 CountPhoenix"},
    };
    for (const auto& [type, expected] : cases) {
        // Every case gets a unit of its own, so no buff or loss of the case before is left on it.
        BasePlayUnit& unit = AddHero(Place::EBack_1);
        unit.calcHP = 500;
        Give(unit, type, {.turn = 2, .EffectPer = 0.25f, .EffectPer2 = 0.5f}, &foe);
        std::string turns;
        for (const char* separator : {", ", ", ", ""}) {
            EndTurn(unit);
            turns += Describe(unit) + separator;
        }
        EXPECT_EQ(turns, expected);
    }

    Give(hero, Buff::AbsorptionAddDamageReduction, 0.9f);
    Give(hero, Buff::AddFixAttackPointMaxHPPer, 0.25f);
    EXPECT_EQ(GetAttackAP(hero), 350);
    // The value falls by 0.1 a turn from 0.9 and never below 0.1, while the reduction that counts
    // is held to 0.7. After one turn 0.8 therefore still reads as 0.7, and after two it really is
    // 0.7.
    for (const float reduction : {0.7f, 0.7f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f, 0.1f, 0.1f}) {
        EndTurn(hero);
        EXPECT_NEAR(GetDamageReduction(hero), reduction, 1e-6);
    }
}

TEST_F(UnitBuffTest, AUnitsOwnTickBuffLastsOneActionLonger)
{
    // With a tickBuff of 1 the buff survives the first call and goes with the second.
    Give(hero, Buff::TickBuffIgnoreDDReduction, {.tickBuff = 1});
    for (const bool isLeft : {true, false}) {
        TickBuff(hero, *MultiPlayUnitChangeInfo::Of(hero), actions);
        EXPECT_EQ(ContainsBuff(hero, Buff::TickBuffIgnoreDDReduction), isLeft);
    }
}

// The first draw of the seed is 0.726.
TEST_F(UnitBuffTest, TheAttackersAdvantageRaisesTheResistanceToDebuffs)
{
    Set(hero, {{Ability::CCImmune, 0.6}});
    // A resistance of 0.6 wouldn't reach the draw of 0.726. The foe's advantage lifts it above,
    // and his precision of 0.1 brings it below again.
    EXPECT_EQ(CheckImmune(Buff::Sturn, hero, &foe), Buff::DebuffImmune);

    // The seed is set anew so that the second check meets the same draw.
    Seed();
    Set(foe, {{Ability::CCImmunePrecision, 0.1}});
    EXPECT_EQ(CheckImmune(Buff::Sturn, hero, &foe), std::nullopt);
}

TEST_F(UnitBuffTest, SyncingKeepsTheCreatorOfAHeldBuffAndANewOneBringsAll)
{
    Give(hero, Buff::Burn, 1, &foe);
    const auto held = hero.currentBuff.at(0);
    auto packet = UnitBuffPacket::Of(*held);
    packet.addTurn = true;
    // With the foe off the list, a buff synced now can't find its creator, while the held one
    // already knows him.
    std::erase(battle.unitScriptList, Link(&foe));
    const auto withoutCreator = UnitBuff::CreateBuff(Buff::Burn);
    withoutCreator->InitSyncBuff(packet, hero);
    AddFoe();
    held->InitSyncBuff(packet, hero);

    EXPECT_EQ(held->CreateUnit.Get(), &foe);
    EXPECT_TRUE(withoutCreator->addTurn);
    hero.currentBuff = {withoutCreator};
    EndTurn(hero);
    // A burn without a creator has no attack to reckon with and takes nothing.
    EXPECT_EQ(hero.calcHP, 1000);
    EXPECT_EQ(withoutCreator->Turn, 1);
}

} // namespace
