/*
 * Runs item IDs through an ItemFilter built from a filter record and compares those that pass.
 * Flags of one group, such as two grades, widen the choice, while flags of different groups must
 * both be met.
 */
#include "data/rules/items/item_filter.h"
#include "support/world_test.h"

namespace {

using ItemFilterTest = WorldTest;

constexpr std::int32_t Unknown = 99;

// Erases what fails from its own copy of the list, so the order of the IDs is kept.
template<class Record> std::vector<std::int32_t> Passing(Record record, std::vector<std::int32_t> items)
{
    const ItemFilter filter(Ref<Record>::Of(std::move(record)));
    std::erase_if(items, [&](std::int32_t item) { return !filter.Passes(item); });
    return items;
}

TEST_F(ItemFilterTest, AnItemPassesEachGroupByAnyOfItsFlags)
{
    constexpr std::int32_t HealthS = 10105, HealthSS = 10106, AttackS = 10111, AttackSS = 10112, SetlessC = 30551;
    const std::vector items{HealthS, HealthSS, AttackS, AttackSS, SetlessC, Unknown};

    // With no flag set, the ID without an item is still kept out.
    EXPECT_EQ(Passing(WeaponFilterData{}, items), (std::vector{HealthS, HealthSS, AttackS, AttackSS, SetlessC}));
    // Two groups at once: AttackSS fails the grade and HealthS the stat, which leaves one.
    EXPECT_EQ(Passing(WeaponFilterData{.filterAtk = true, .filterGradeS = true}, items), std::vector{AttackS});
    EXPECT_EQ(Passing(WeaponFilterData{.filterHP = true}, items), (std::vector{HealthS, HealthSS}));
    EXPECT_EQ(Passing(AccessoryFilterData{.filterGradeC = true, .filterGradeSS = true}, items),
              (std::vector{HealthSS, AttackSS, SetlessC}));
}

TEST_F(ItemFilterTest, SceneCardsGoByWhoMayWearThem)
{
    constexpr std::int32_t Anyone = 50001, Fighters = 50003, OneElement = 50004, OneHero = 50007;
    const std::vector cards{Anyone, Fighters, OneElement, OneHero};

    EXPECT_EQ(Passing(SceneCardFilterData{}, cards), cards);
    EXPECT_EQ(Passing(SceneCardFilterData{.filterROLETYPE_FIGHT = true, .filterCommon = true}, cards),
              (std::vector{Anyone, Fighters}));
    EXPECT_EQ(Passing(SceneCardFilterData{.filterROLETYPE_GOD = true, .filterPrivate = true}, cards), std::vector{OneHero});
}

} // namespace
