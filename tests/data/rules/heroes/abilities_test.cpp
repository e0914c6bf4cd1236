/*
 * Checks how a hero's stats and total power are built up, against numbers worked out by hand.
 * Three layers are asked for in turn: the hero's own value, the total with items, cards and sets,
 * and the displayed value with passives on top. The total power formula works from such values.
 * Player state such as units, parties, purchases and running events is set before the calls,
 * because the power functions read it when they run. The later tests cover clamping, rounding,
 * passive slots, monsters and missing rows.
 */
#include "data/rules/heroes/abilities.h"

#include "base/enums/modes/party_type.h"
#include "base/records/heroes/br_party_info.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/common_item_info.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using Ability = EUnitAbilityType;
using Stat = EUnitItemAbilityType;
using testing::ElementsAre;
using testing::HasSubstr;

class Abilities : public HeroRulesTest {
protected:
    // Aldric at level 1, with one made-up item for each list of stats.
    static Ref<BRUnitInfoAndItem> Carrying(std::vector<std::vector<StatEffect>> items)
    {
        // The made-up items go straight into the wrapped hero's list, so a test can choose their
        // stats freely without a matching item row.
        const auto hero = BRUnitInfoAndItem::CreateUnitInfo(Hero(Aldric));
        for (auto& stats : items) {
            hero->itemList.push_back(Ref<CommonItemInfo>::Make());
            hero->itemList.back()->statEffect = std::move(stats);
        }
        return hero;
    }
};

// Level 41 multiplies attack and HP by 5 and armour by 3; tier 4 by 1.4, 1.4 and 1.2, and speed by 1.04.
TEST_F(Abilities, EveryLayerOfAFullyEquippedHeroIsWhatTheTablesGiveByHand)
{
    // Attack shows the chain: 660 of his own, 1078 with the additions, x 1.25 = 1347.5 in total, x
    // 1.08 = 1455.3 displayed. Each column builds on the one before, so the first column that
    // differs points to the layer at fault.
    const struct {
        Ability type;
        double own, total, displayed;
    } cases[] = {
        // role + 90 x 7 + node; + sword, artifact, its option, golden card; x (set + rune + ring); x card passive
        {Ability::AP, 10 + 630 + 20, (660 + 80 + 170 + 60 + 108) * 1.25, 1347.5 * 1.08},
        // 900 x 7 + node; + gloves, artifact, two cards; x (set + look); x card passive
        {Ability::HP, 6300 + 200, (6500 + 600 + 800 + 100 + 60) * 1.15, 9269 * 1.02},
        // 60 x 3.6; + mail, card, golden card; x card passive
        {Ability::Armor, 216, 216 + 60 + 10 + 43.2, 329.2 * 1.04},
        {Ability::SPEED, 104, 112, 112},
        // The node for critical chance is learned, but its rival for damage reduction is in force.
        {Ability::CriticalRatio, 0.1 + 0.01, 0.11 + 0.08, 0.19},
        {Ability::DamageReduction, 0.05, 0.05 + 0.05, 0.1},
        {Ability::ArmorBreak, 0, 0.2, 0.2},
        {Ability::Precision, 0, 0.04, 0.04},
    };
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(FullyEquipped());
    // The own and total values take the purchases already grouped by role, while the passive view
    // takes the plain list.
    const RoleStatMap roleStats = BMUnit::GetUnitAwakenRoleStat(RoleStats());
    for (const auto& [type, own, total, displayed] : cases) {
        SCOPED_TRACE(EnumName(type));
        EXPECT_FLOAT_EQ(BMUnit::GetUnitAbility(type, *hero, roleStats), own);
        EXPECT_FLOAT_EQ(BMUnit::GetTotalAbility(type, *hero, roleStats), total);
        EXPECT_FLOAT_EQ(BMUnit::GetTotalAbilityPassiveView(type, hero, RoleStats()), displayed);
    }
}

// The last case feeds displayed values of the fully equipped hero into the formula: attack 1455.3,
// HP 9454.38 and armour 342.368. A change in those layers therefore moves this result too.
TEST_F(Abilities, TotalPowerIsWhatTheFormulaGivesByHand)
{
    // 130 x (1 + 0.1 + 0.1 x 0.5) + 600 / 6
    const auto maren = Hero(Maren);
    // Attack gives 130 x 1.15 = 149.5 and HP gives 100.
    EXPECT_NEAR(BMUnit::GetTotalPower(maren), 249.5, 1e-3);

    // The blade's unique effect is for fire heroes: 230 x 1.05 x (1 + 0.2 + 0.05) + 100
    Wear(*maren, EItemType::Weapon, 10111);
    // Attack now gives 241.5 x 1.25 = 301.875, and HP the same 100 as before.
    EXPECT_NEAR(BMUnit::GetTotalPower(maren), 401.875, 1e-3);

    // E = 0.2 x 342.368 / 1000; 1455.3 x (1 + 0.19 x 0.6) x (1 + 0.0268 + E) + 9454.38 / 6 x (1 + 0.134 + 0.1 + E)
    EXPECT_NEAR(BMUnit::GetTotalPower(FullyEquipped(), {.roleStats = BMUnit::GetUnitAwakenRoleStat(RoleStats())}), 3828.009,
                1e-2);
}

TEST_F(Abilities, WithoutPurchasesTheLocalPlayersRoleStatsCount)
{
    BMUserInfo::SetAwakenStat(RoleStats());
    // Leaving out roleStats must give exactly what passing the player's purchases gives, hence the
    // comparison without a tolerance.
    EXPECT_EQ(BMUnit::GetTotalPower(FullyEquipped()),
              BMUnit::GetTotalPower(FullyEquipped(), {.roleStats = BMUnit::GetUnitAwakenRoleStat(RoleStats())}));
    // An empty map is not the same as no map: it means that nothing is bought. The lower power
    // also proves that the purchases matter for this hero, without which the check above would
    // show nothing.
    EXPECT_GT(BMUnit::GetTotalPower(FullyEquipped()), BMUnit::GetTotalPower(FullyEquipped(), {.roleStats = RoleStatMap()}));
}

TEST_F(Abilities, ATeamOfHeroesWithItemsKeepsItsEquipmentAtAnyLevel)
{
    // The null entry is an empty place in the team. It must add nothing and must not stop the sum.
    const std::vector<Ref<BRUnitInfoAndItem>> team{BRUnitInfoAndItem::CreateUnitInfo(FullyEquipped()), nullptr};
    EXPECT_EQ(BMUnit::GetTotalPower(team), BMUnit::GetTotalPower(FullyEquipped()));
    EXPECT_EQ(BMUnit::GetTotalPower(team, {.level = 50}), BMUnit::GetTotalPower(FullyEquipped(), {.level = 50}));
    // The level option is for the rating alone, so the hero that was just rated at 50 must still
    // be at 41.
    EXPECT_EQ(team[0]->Level, 41);
}

TEST_F(Abilities, TheLevelCapEventRatesOnlyTagArenaParties)
{
    const auto hero = Hero(Aldric, 10);
    BMUserInfo::AddUnit(hero);
    // Both parties hold the same hero, so a difference in their power can come from the party type
    // alone.
    for (const PartyType party : {PartyType::Dungeon, PartyType::TagArenaAttack3})
        BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({ToInt(party), 1, hero->UID}), false);
    // The event's text is the level at which the affected parties are rated, here 30 in place of
    // the hero's 10.
    RunEvent(5022, "30");

    EXPECT_EQ(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::Dungeon)), BMUnit::GetTotalPower(hero, {.level = 10}));
    EXPECT_EQ(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::TagArenaAttack3)), BMUnit::GetTotalPower(hero, {.level = 30}));
}

TEST_F(Abilities, EachAbilityIsFedByTheItemStatOfItsName)
{
    const auto bare = Carrying({});
    for (const Ability type : EnumValues<Ability>()) {
        SCOPED_TRACE(EnumName(type));
        // Abilities and item stats are separate enums that are matched by name. A renamed or added
        // value on one side changes which branch it takes here.
        const auto stat = ParseEnum<Stat>(EnumName(type));
        // An ability without an item stat of its name has no source on a bare hero, so it must be
        // 0. Max is the end marker and is treated the same way.
        if (!stat || type == Ability::Max) {
            EXPECT_EQ(BMUnit::GetTotalAbility(type, *bare, {}), 0);
            continue;
        }
        // 0.25 is a power of two, so it adds without rounding and the sums can be compared
        // exactly.
        const auto equipped = Carrying({{{*stat, 0.25f}}});
        EXPECT_EQ(BMUnit::GetTotalAbility(type, *equipped, {}), BMUnit::GetTotalAbility(type, *bare, {}) + 0.25);
    }
}

TEST_F(Abilities, ItemStatsAddOrKeepTheLargestAndAreClamped)
{
    // Boss keeps the larger 0.5 instead of adding up to 0.75, and Hero starts from 0, so -1 and -2
    // both lose. DamageReduction adds to 1 and is cut to 0.7, written as the double that the float
    // 0.7 becomes. CCImmune adds to -0.5 and is raised to 0, whereas ArmorBreak is cut at 1 but
    // may stay at -0.5.
    const struct {
        Stat stat;
        float first, second;
        double expected;
    } cases[] = {
        {Stat::SkillDamage, 0.25f, 0.5f, 0.75},
        {Stat::TargetAP_Damage_Entimental, 0.25f, 0.5f, 0.75},
        {Stat::TargetAP_Ratio_Boss, 0.5f, 0.25f, 0.5},
        {Stat::TargetAP_Ratio_Hero, -1, -2, 0},
        {Stat::DamageReduction, 0.5f, 0.5f, 0.699999988079071},
        {Stat::CCImmune, -1, 0.5f, 0},
        {Stat::ArmorBreak, 1, 0.5f, 1},
        {Stat::ArmorBreak, -1, 0.5f, -0.5},
    };
    for (const auto& [stat, first, second, expected] : cases) {
        // The two values sit on separate items, so the rule is tested across items and not within
        // one.
        const auto hero = Carrying({{{stat, first}}, {{stat, second}}});
        EXPECT_EQ(BMUnit::GetTotalAbility(*ParseEnum<Ability>(EnumName(stat)), *hero, {}), expected) << EnumName(stat);
    }
}

// Added one by one, each 1 would be lost beside 2^24; the battle's results hang on such roundings.
TEST_F(Abilities, AnItemIsSummedByItselfBeforeItJoinsTheOthers)
{
    // Floats above 2^24 are 2 apart. The second item comes to 2 first, and 16777216 + 2 can be
    // held exactly.
    const auto hero = Carrying({{{Stat::HP, 16777216}}, {{Stat::HP, 1}, {Stat::HP, 1}}});
    EXPECT_EQ(BMUnit::GetItemAbility(Stat::HP, *hero), 16777218.0f);
}

TEST_F(Abilities, RoleStatsReachTheirRoleAndTheLastTwoRolesShareTheirs)
{
    // The first role stat of these two fiends is attack. State 0 is not bought; 999 has no row.
    const auto bought = BMUnit::GetUnitAwakenRoleStat({Ref<BRAwakenStat>::Of({71, 2}), Ref<BRAwakenStat>::Of({161, 1}),
                                                       Ref<BRAwakenStat>::Of({11, 0}), Ref<BRAwakenStat>::Of({999, 1})});
    using enum EUnitRoleplayType;
    EXPECT_EQ(BMUnit::GetPlayUnitAwakenRoleStat(RoleplayType5, Ability::AP, bought), 20);
    // RoleplayType4 reads the very sum that the fiends' purchases gave to RoleplayType5.
    EXPECT_EQ(BMUnit::GetPlayUnitAwakenRoleStat(RoleplayType4, Ability::AP, bought), 20);
    EXPECT_EQ(BMUnit::GetPlayUnitAwakenRoleStat(RoleplayType4, Ability::HP, bought), 0);
    // A role with no purchase in force reads 0, and the id without a row does no harm.
    EXPECT_EQ(BMUnit::GetPlayUnitAwakenRoleStat(RoleplayType0, Ability::AP, bought), 0);
}

TEST_F(Abilities, OnlyPassivesThatAreAlwaysOnAndMeantForTheHeroAreDisplayed)
{
    // Aldric's node 4 gives passive 100105. Each group adds its own power of two to his attack of 90.
    SetTable(UnitTables, "PassiveEffect", R"({"allData": [{"passiveID": 100105, "targetEffectGroup": [
        {"effectGroup": [{"type": 1, "floatValue": 1}]},
        {"targetGroup": [{"type": 5}, {"type": 7, "intValue": 4}], "effectGroup": [{"type": 1, "floatValue": 2}]},
        {"targetGroup": [{"type": 1, "intValue": 3}], "effectGroup": [{"type": 1, "floatValue": 4}]},
        {"targetGroup": [{"type": 2, "intValue": 3}], "effectGroup": [{"type": 1, "floatValue": 8}]},
        {"targetGroup": [{"type": 6}], "effectGroup": [{"type": 1, "floatValue": 16}]},
        {"activeGroup": [{"type": 0}, {"type": 9}], "effectGroup": [{"type": 1, "floatValue": 32}]},
        {"effectGroup": [{"type": 2, "floatValue": 1}, {"type": 10, "floatValue": 0.25}, {"type": 9, "floatValue": 10}]},
        {"effectGroup": [{"type": -1, "floatValue": 0.5}]}]}]})");
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(Awakened(Hero(Aldric), {{4, 1}}));

    // The first two groups add 1 + 2 = 3. The seventh takes 90 to 180, then 135, then 125, which
    // makes 128. The 3 is not multiplied, and a sum holding 4, 8, 16 or 32 would reveal a group
    // that should have been left out.
    EXPECT_EQ(BMUnit::GetTotalAbilityPassiveView(Ability::AP, hero), 3 + 90 * 2 * 0.75 - 10);
    EXPECT_EQ(BMUnit::GetTotalAbilityPassiveView(Ability::BlockEffect, hero), 0.2f);
    const auto& allFourWays = BMUnit::GetPassive(100105)->targetEffectGroup[6]->effectGroup;
    // The order matters: 100 doubles to 200, falls by a quarter to 150, and loses 10 last, giving
    // 140. Taking the 10 off before the quarter would give 142.5.
    EXPECT_EQ(BMUnit::GetTotalPassiveAbility(100, Ability::AP, allFourWays), 100 * 2 * 0.75 - 10);
}

TEST_F(Abilities, ACardTakesThePassiveSlotOfItsPlaceInTheList)
{
    // The first carries a special skill, not a passive.
    SetTable(UnitTables, "sceneCardSkill", R"([{"itemID": 50008, "skillType": 2, "skillID": 100104},
                                               {"itemID": 50007, "skillGrade": 1, "skillType": 1, "skillID": 9171}])");
    const auto hero = Awakened(Hero(Aldric), {{4, 1}});
    hero->vecSceneCardInfo = {Card(50008), Card(50007, 1500, 1)};
    const PassiveMap passives = BMUnit::GetPassiveList(*hero);

    // Slot_0 is filled by the node. The second card stays in Slot_3 and does not move up, although
    // the card before it brings no passive.
    ASSERT_THAT(passives.Keys(), ElementsAre(PassiveSkillSlot::Slot_0, PassiveSkillSlot::Slot_3));
    EXPECT_EQ(passives.Get(PassiveSkillSlot::Slot_3)->passive_ID, 9171);
    EXPECT_EQ(passives.Get(PassiveSkillSlot::Slot_3)->passive_level, 3);
}

TEST_F(Abilities, AMonsterFightsWithItsTableEquipment)
{
    // Level 11 doubles the base attack of 60 and item 10101 adds 20, which makes 140. The -1 is an
    // empty equipment place and adds nothing.
    const BRDungeonMonsterData skeleton{.unit_id = 1001, .unit_level = 11, .equip_id = 10101, .equip_id2 = -1};
    EXPECT_EQ(BMUnit::GetTotalAbility(Ability::AP, skeleton, {}), 60 * 2 + 20);
}

TEST_F(Abilities, MissingRowsCountAsNothingAndAreLoggedOnce)
{
    // The second pass asks for the same missing rows again, so a warning for each call would make
    // four instead of two.
    for (int pass = 0; pass < 2; ++pass) {
        EXPECT_EQ(BMUnit::GetTotalPower(Hero(Unknown)), 0);
        EXPECT_EQ(BMUnit::GetTotalPower(Hero(Aldric, 500)), 0);
    }
    EXPECT_THAT(TakeWarnings(), ElementsAre(HasSubstr("UnitList has no row 9999"), HasSubstr("lvUpStat has no row 500")));
}

} // namespace
