/*
 * Tests what a player pays to upgrade, fuse or reroll items, and what worn items do for a hero.
 * Cost checks go through ExpectCosts, which pairs each resource and amount with the error that
 * names it; the same check is then expected to give None. Worn items are tested through the views
 * that BRUnitInfoAndItem::CreateUnitInfo makes. Resources stay with the player from one line of a
 * test to the next, so the order of the lines matters.
 */
#include "data/rules/items/items.h"

#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/items/accessories.h"
#include "data/rules/items/common_item_info.h"
#include "data/rules/items/item_stats.h"
#include "data/rules/items/runes.h"
#include "data/rules/items/select_boxes.h"
#include "data/rules/items/sets.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using enum BMError;
using Type = ResourceType;
using Stat = EUnitItemAbilityType;
using testing::ElementsAre;
using testing::IsEmpty;

class ItemsTest : public HeroRulesTest {
protected:
    static std::vector<std::int32_t> Genealogy(std::int32_t itemID)
    {
        std::vector<std::int32_t> ids;
        for (const auto& item : BMUnit::GetItemGenealogy(itemID))
            ids.push_back(item->itemID);
        return ids;
    }
};

TEST_F(ItemsTest, AnUpgradeAsksForEachCostTimesTheCount)
{
    // 10106 ends its chain of grades, so like an unknown ID it has no upgrade.
    EXPECT_EQ(BMUnit::CheckUpgradeItem(10106, 1, false), Error_CheckUpgradeItemNoneUpgradeItemInfo);
    EXPECT_EQ(BMUnit::CheckUpgradeItem(Unknown, 1, false), Error_CheckUpgradeItemNoneUpgradeItemInfo);

    const auto check = [] { return BMUnit::CheckUpgradeItem(10105, 2, false); };
    ExpectCosts(check, {{{Type::Item, 10105, 6}, Error_CheckUpgradeItemResource3},
                        {{Type::TierUpMet, -1, 20}, Error_CheckUpgradeItemResource6},
                        {{Type::Gold, -1, 10000}, Error_CheckUpgradeItemResource4},
                        {{Type::EventCash, -1, 100}, Error_CheckUpgradeItemResource5}});
    EXPECT_EQ(check(), None);

    // Hold sets the amount instead of adding to it: after the 6 above, 2 copies are too few for
    // one upgrade, which takes 3. With true as the last argument, 2 are enough.
    Hold({Type::Item, 10105, 2});
    EXPECT_EQ(BMUnit::CheckUpgradeItem(10105, 1, false), Error_CheckUpgradeItemResource3);
    EXPECT_EQ(BMUnit::CheckUpgradeItem(10105, 1, true), None);
}

TEST_F(ItemsTest, ACostBeyond32BitsDoesNotTurnAffordable)
{
    // 3,000,000 upgrades at 1000 gold cost 3,000,000,000. In 32 bits that would wrap to a negative
    // price, which even an empty purse could pay.
    const auto check = [] { return BMUnit::CheckUpgradeItem(10101, 3'000'000, false); };
    Hold({Type::Item, 10101, 9'000'000});
    ExpectCosts(check, {{{Type::Gold, -1, 3'000'000'000}, Error_CheckUpgradeItemResource4}});
    EXPECT_EQ(check(), None);
}

TEST_F(ItemsTest, TheGradeChainRunsFromFirstToLastAndEndsInAFaultyTable)
{
    // The chain is asked for from its middle and still starts at the first grade.
    EXPECT_THAT(Genealogy(10103), ElementsAre(10101, 10102, 10103, 10104, 10105, 10106));
    EXPECT_THAT(Genealogy(Unknown), IsEmpty());
    // Rows 1 and 2 lead to each other, and the walk must stop before it takes row 1 again. Row 3
    // leads to an ID without a row, so its chain ends with itself.
    SetTable(UnitTables, "itemList", R"([{"itemID": 1, "StartItemID": 1, "result_itemID": 2},
                                         {"itemID": 2, "StartItemID": 1, "result_itemID": 1},
                                         {"itemID": 3, "StartItemID": 3, "result_itemID": 404}])");
    EXPECT_THAT(Genealogy(2), ElementsAre(1, 2));
    EXPECT_THAT(Genealogy(3), ElementsAre(3));
}

TEST_F(ItemsTest, SetsAndUniqueEffectsGrantPassivesToWhomTheyFit)
{
    const auto passives = [](std::int32_t heroID, std::vector<std::int32_t> items) {
        const auto hero = BRUnitInfoAndItem::CreateUnitInfo(Hero(heroID));
        for (const std::int32_t id : items)
            hero->itemList.push_back(CommonItemInfo::GetCopyInfo(id));
        return BMUnit::GetItemPassiveList(*hero);
    };
    EXPECT_THAT(passives(Aldric, {10111, 10211, 10311, 10411, 60001}), ElementsAre(9202, 9201));
    // Aldric has four pieces of one set. Maren's 10401 belongs to another, which leaves her three,
    // and the look 60001 does not fit her, so she gets nothing.
    EXPECT_THAT(passives(Maren, {10111, 10211, 10311, 10401, 60001}), IsEmpty());
    EXPECT_TRUE(BMUnit::IsActiveExclusiveLookItemSpeicalEffect(60001, Aldric));
    EXPECT_EQ(BMUnit::GetSpecialEffectStatDef(60001),
              (std::vector<StatText>{{"Damage reduction", "5.0%"}, {"All enemies: Attack −5%.", ""}}));
}

TEST_F(ItemsTest, TheSetTooltipCountsWhatTheWearerHasOn)
{
    const auto hero = Hero(Aldric);
    // 10101 and 10206 share a set with 10301, though their grades differ; 10411 is of another, so
    // the count is 2 of 4. The piece asked about need not be worn.
    Wear(*hero, EItemType::Weapon, 10101);
    Wear(*hero, EItemType::Armor, 10206);
    Wear(*hero, EItemType::Boots, 10411);
    const auto option = BMUnit::GetSetOption(BRResourceInfo(Type::Item, 10301, -1), hero);
    ASSERT_TRUE(option);
    EXPECT_EQ(option->name, (StatText{"Wayfarer", "2/4"}));
    ASSERT_EQ(option->tiers.size(), 2u);
    EXPECT_EQ(option->tiers[0].name, "HP");
    EXPECT_THAT(option->tiers[1].name, testing::StartsWith("<#"));
    EXPECT_FALSE(BMUnit::GetSetOption(BRResourceInfo(Type::Item, 60001, -1), hero));
}

TEST_F(ItemsTest, ViewsSkipEmptySlotsKeepLostPiecesAndLeaveTheTableAlone)
{
    const std::vector<Option> options{{Stat::AP, 10}, {.stat = Stat::HP, .empty = true}};
    const auto hero = Hero(Aldric);
    hero->vecArtifactInfo = {Artifact(30103, 5, options)};
    hero->vecAccessory = {Accessory(40101, options)};
    // The empty slot, -1, gives no view, while 404 and the unknown armour have no item behind them
    // and still give views with itemID 0. That makes four views for five slots.
    Wear(*hero, EItemType::Weapon, -1);
    Wear(*hero, EItemType::ArtifactWeapon, 30103);
    Wear(*hero, EItemType::Accessory1, 40101);
    Wear(*hero, EItemType::SceneCardSlot1, 404);
    Wear(*hero, EItemType::Armor, Unknown);
    const auto views = BRUnitInfoAndItem::CreateUnitInfo(hero)->itemList;

    ASSERT_EQ(views.size(), 4u);
    // Level 5 raises 60 to 90 in the view while the table still says 60. Changing the shared row
    // instead would alter the item for later readers too.
    EXPECT_EQ(views[0]->statEffect[0].stat_Effect, 90);
    EXPECT_EQ(BMUnit::GetItemInfo(30103)->statEffect[0].stat_Effect, 60);
    // The artifact's view keeps the empty option; the accessory's drops it.
    EXPECT_EQ(views[0]->randomStat.size(), 2u);
    EXPECT_EQ(views[1]->randomStat.size(), 1u);
    EXPECT_EQ(views[2]->itemID, 0);
    EXPECT_EQ(views[3]->itemID, 0);
}

TEST_F(ItemsTest, TheThirdCardSlotOpensWithItsActiveNode)
{
    EXPECT_TRUE(BMUnit::CheckItemOpenSlot(EItemType::Weapon, *Hero(Aldric)));
    EXPECT_TRUE(BMUnit::CheckItemOpenSlot(EItemType::SceneCardSlot1, *Hero(Aldric)));
    // Node 9 is there but not active, and the active node 1 does not stand in for it.
    EXPECT_FALSE(BMUnit::CheckItemOpenSlot(EItemType::SceneCardSlot3, *Awakened(Hero(Aldric), {{1, 1}, {9, 0}})));
    EXPECT_TRUE(BMUnit::CheckItemOpenSlot(EItemType::SceneCardSlot3, *Awakened(Hero(Aldric), {{9, 1}})));
    EXPECT_EQ(BMUnit::GetItemOpenSlotDesc(EItemType::SceneCardSlot1), -1);
    EXPECT_GT(BMUnit::GetItemOpenSlotDesc(EItemType::SceneCardSlot3), 0);
}

TEST_F(ItemsTest, EachRuneCheckHasItsOwnCostsAndCodes)
{
    const ItemInfo withoutRows{.gradeUpTableID = -1, .changeTableID = -1};
    EXPECT_EQ(BMUnit::CheckRuneGradeUp(withoutRows), Error_CheckRuneGradeUpNoneGradeUpInfo);
    EXPECT_EQ(BMUnit::CheckRuneFixGradeUp(withoutRows), Error_CheckRuneFixGradeUpNoneGradeUpInfo);
    EXPECT_EQ(BMUnit::CheckRuneChange(withoutRows), Error_CheckRuneChangeNoneChangeInfo);

    const auto rune = BMUnit::GetItemInfo(20101);
    ExpectCosts([&] { return BMUnit::CheckRuneFixGradeUp(*rune); },
                {{{Type::Cash, -1, 100}, Error_CheckRuneFixGradeUpResource1}});
    EXPECT_EQ(BMUnit::CheckRuneFixGradeUp(*rune), None);
    ExpectCosts([&] { return BMUnit::CheckRuneChange(*rune); }, {{{Type::Gold, -1, 2000}, Error_CheckRuneChangeResource1},
                                                                 {{Type::RuneUpMet, -1, 5}, Error_CheckRuneChangeResource2}});
    EXPECT_EQ(BMUnit::CheckRuneChange(*rune), None);
    // Comes after the change, because the 2000 gold and 5 RuneUpMet asked there fall short of the
    // 5000 and 10 asked here. In the other order the change would already be paid for, and its
    // lack could not be seen.
    ExpectCosts([&] { return BMUnit::CheckRuneGradeUp(*rune); }, {{{Type::Gold, -1, 5000}, Error_CheckRuneGradeUpResource1},
                                                                  {{Type::RuneUpMet, -1, 10}, Error_CheckRuneGradeUpResource2}});
    EXPECT_EQ(BMUnit::CheckRuneGradeUp(*rune), None);
}

TEST_F(ItemsTest, AccessoriesFuseRerollAndSellByTheirGrade)
{
    EXPECT_TRUE(BMUnit::CheckAccessoryFusion(40104));
    EXPECT_FALSE(BMUnit::CheckAccessoryFusion(40105));
    // Without a support item, -1, the ratio is 500; the two supports add 50 and 150.
    EXPECT_EQ(BMUnit::GetAccessoryFusionRatioWithAccessorySupport(40103, -1), 500);
    EXPECT_EQ(BMUnit::GetAccessoryFusionRatioWithAccessorySupport(40103, 41001), 550);
    EXPECT_EQ(BMUnit::GetAccessoryFusionRatioWithAccessorySupport(40103, 41002), 650);
    EXPECT_THAT(AmountsOf(BMUnit::GetAccessoryStatChangeCost(40203, false)), ElementsAre(Amount{Type::Gold, -1, 6000}));
    EXPECT_THAT(AmountsOf(BMUnit::GetAccessoryStatChangeCost(40203, true)),
                ElementsAre(Amount{Type::AccessoryStatChangeTicket, -1, 3}));
    EXPECT_FALSE(BMUnit::GetAccessoryStatRange(2, Stat::Precision));
    EXPECT_EQ(BMUnit::GetAccessoryStatRange(3, Stat::Precision)->max, 0.06f);
    EXPECT_EQ(BMUnit::GetAccessorySellPrice({40101, 40205, Unknown}), 6000);

    EXPECT_FALSE(BMUnit::CheckAccessoryFusion(Unknown));
    EXPECT_THAT(BMUnit::GetAccessoryStatChangeCost(Unknown, false), IsEmpty());
}

TEST_F(ItemsTest, ASelectBoxHidesWhatAnEventLocksInItsOwnKind)
{
    // An event locks IDs of its own kind. 8000 hides unit 1, 8011 the card 50001 but not unit 2,
    // and 8017 the look 60001 but not the weapon 10101, although their lists hold those numbers.
    SetTable(UnitTables, "itemSelectBox", R"([
        {"SelectBoxID": 1, "RewardCount": 9, "ResourceType1": 1, "ResourceType2": 1, "ResourceValue": 1},
        {"SelectBoxID": 1, "RewardCount": 2, "ResourceType1": 1, "ResourceType2": 2, "ResourceValue": 1},
        {"SelectBoxID": 1, "ResourceType1": 42, "ResourceType2": 50001, "ResourceValue": 1},
        {"SelectBoxID": 1, "ResourceType1": 5, "ResourceType2": 60001, "ResourceValue": 1},
        {"SelectBoxID": 1, "ResourceType1": 5, "ResourceType2": 10101, "ResourceValue": 3}])");
    RunEvent(8000, "1");
    RunEvent(8011, "2,50001");
    RunEvent(8017, "60001,10101");
    EXPECT_THAT(AmountsOf(BMUnit::GetSelectBoxItems(1)), ElementsAre(Amount{Type::Unit, 2, 1}, Amount{Type::Item, 10101, 3}));
    // The count comes from a row still shown: 2, not the 9 of the hidden first row.
    EXPECT_EQ(BMUnit::GetSelectBoxSelectCount(1), 2);
    EXPECT_EQ(BMUnit::GetSelectBoxSelectCount(2), 0);
}

} // namespace
