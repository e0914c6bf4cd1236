/*
 * Checks the small rules that table rows carry themselves: turning groups of columns into
 * resources, testing a condition, counting rewards and taking over another row's values. The rows
 * are built in place, from JSON or from named fields, so most tests need no tables. The set
 * effects are the exception, since their texts and passives are looked up in the fixture's world.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/arena_rows.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/stat_texts.h"
#include "data/rules/heroes/passives.h"
#include "support/resource_texts.h"
#include "support/world_test.h"

namespace {

TEST(RowsTest, ColumnGroupsBecomeResourcesAndEmptyOnesAreSkipped)
{
    // A Type1 of -1 marks a group as empty, while 0 is a real type, so the third group stays. A
    // column that is left out, such as the first group's Type3, reads as -1.
    const auto step = FromJson<UnitRarenessInfo>(R"({"resource_1_Type1": 16, "resource_1_Type2": 4, "resource_1_Value1": 30,
        "resource_2_Type1": -1, "resource_3_Type1": 0, "resource_3_Type2": -1, "resource_3_Value1": 500,
        "resource_4_Type1": -1})");
    EXPECT_EQ(ResourceText(step.GetResult()), "16_4_-1 x30, 0_-1_-1 x500");

    const CommanderLvUpTableInfo level{.ResourceID_1 = -1, .Val_1 = 9, .ResourceID_2 = 0, .Val_2 = 70};
    EXPECT_EQ(ResourceText(level.GetCost()), "0_-1_-1 x70");

    // The two rewards say "nothing" differently: one gives null, the other a resource whose Type1
    // is -1. A caller has to test for the right one.
    EXPECT_EQ(UnitAwakenReward{.resourceType1 = -1}.ToBRResource(), nullptr);
    EXPECT_EQ(UnitAwakenBonusReward{.resourceType1 = -1}.ToBRResource()->Type1, -1);
}

TEST(RowsTest, AnAwakeningNodeOpensByGradeOrAfterAnotherNode)
{
    BRUnitInfo hero;
    hero.Grade = 3;
    for (const char* node :
         {R"({"AwakenID": 7, "State": 0})", R"({"AwakenID": 8, "State": -1})", R"({"AwakenID": 8, "State": 1})"})
        hero.vecAwakenInfo.push_back(FromJson<Ref<BRAwakenInfo>>(node));

    // Type 0 compares the hero's grade, and 3 meets 3. Type 1 asks for another node: 7 with State
    // 0 opens, 8 with -1 and 1 does not, nor does the absent 9. An unknown type stays closed.
    const std::tuple<int, int, bool> cases[] = {{0, 3, true},  {0, 4, false}, {1, 7, true},
                                                {1, 8, false}, {1, 9, false}, {2, 0, false}};
    for (const auto& [type, value, opens] : cases)
        EXPECT_EQ((UnitAwakenOpenCondition{.awakenOpenType = type, .awakenOpenValue = value}.CheckCondition(hero)), opens)
            << type << ", " << value;
}

TEST(RowsTest, TheArenasTimeRewardCountsWholeIntervals)
{
    ArenaTierInfo tier{.TimeReward_ResourceVal1 = 500, .TimeReward_Interval = 30};
    // The interval is in minutes: 89 minutes hold two whole ones of 30, so 2 x 500.
    EXPECT_EQ(tier.GetRewardCount(TimeSpan::FromSeconds(89 * 60)), 1000);
    EXPECT_EQ(tier.GetRewardCount(TimeSpan::FromSeconds(30 * 60 - 1)), 0);
    // The true count is beyond 32 bits, and is capped instead of wrapping round.
    EXPECT_EQ(tier.GetRewardCount(DateTime(2026, 6, 10) - DateTime()), std::numeric_limits<std::int32_t>::max());
    tier.TimeReward_Interval = 0;
    EXPECT_EQ(tier.GetRewardCount(TimeSpan::FromSeconds(60)), 0);
}

TEST(RowsTest, AnItemTakesOverAnotherWithoutSharingItsStats)
{
    ItemInfo source{.itemID = 5, .statEffect = {{}}, .FixRandStatGroup = 2, .DuplicateEquipGroup = 3};
    source.UniqueStatEffect.push_back(Ref<ItemUniqueEffectInfoTable>::Make());

    ItemInfo item;
    item.SetInfo(source);
    // A second call adds to the lists but overwrites plain values: two stat effects, still one
    // itemID. The two groups are not taken over and keep their defaults, 0 and -1.
    item.SetInfo(source);
    EXPECT_EQ(item.itemID, 5);
    EXPECT_EQ(item.statEffect.size(), 2u);
    EXPECT_NE(item.UniqueStatEffect.at(1), source.UniqueStatEffect.at(0));
    EXPECT_EQ(std::pair(item.FixRandStatGroup, item.DuplicateEquipGroup), std::pair(0, -1));
}

using SetEffectTest = WorldTest;

TEST_F(SetEffectTest, BonusesThatNeedMorePiecesAreLeftOutOrGrey)
{
    const auto set = FromJson<SetEffectInfo>(R"({"setEffect": [{"req_Count": 2, "stat_Type": 1, "stat_Effect": 40},
        {"req_Count": 4, "stat_Type": 23, "stat_Effect": 9001}, {"req_Count": 4, "stat_Type": 23, "stat_Effect": -5}]})");
    EXPECT_EQ(set.GetStatList(2).size(), 1u);

    // Unlike GetStatList, this keeps a text for each row. With two pieces the first bonus applies,
    // the second opens with a colour tag because it needs four, and the third, whose passive does
    // not exist, has an empty name.
    const auto texts = set.GetStatStringList(2);
    const StatText attack = BMUnit::GetFixStatDef(EUnitItemAbilityType::AP, 40);
    ASSERT_EQ(texts.size(), 3u);
    EXPECT_EQ(std::tie(texts[0].name, texts[0].value), std::tie(attack.Key, attack.Value));
    EXPECT_NE(texts[0].condition.find('2'), std::string::npos);
    EXPECT_TRUE(texts[1].name.starts_with("<#7"));
    EXPECT_TRUE(texts[1].name.ends_with(BMString::GetString(BMUnit::GetPassiveInfo(9001)->DescID)));
    EXPECT_EQ(texts[2].name, "");
}

} // namespace
