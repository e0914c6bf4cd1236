/*
 * Tests how merges are planned from the copies held, what they cost beyond copies, and how a gold
 * discount is rounded. PlanMerges lists its steps from the lowest grade up, so that a step's
 * results are there for the next one, and GetMostMerges gives the highest count that can be
 * planned.
 */
#include "data/rules/items/merge_plan.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/possessions/resources.h"
#include "data/rules/items/discount.h"
#include "data/rules/items/items.h"
#include "support/world_test.h"

namespace {

// Three copies merge into one of the next id, up to the sixth.
constexpr std::int32_t Sword = 10101;

class MergePlanTest : public WorldTest {
protected:
    using Steps = std::optional<std::vector<std::pair<std::int32_t, std::int64_t>>>; // item and consumption

    // Zeros are written too, so nothing is left of an earlier case.
    static void Hold(const std::array<std::int64_t, 3>& copies)
    {
        for (std::int32_t grade = 0; grade < 3; ++grade)
            BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(ResourceType::Item, Sword + grade, -1, copies[grade]));
    }

    static Steps Plan(std::int32_t itemID, std::int32_t count)
    {
        const auto plan = BMUnit::PlanMerges(itemID, count);
        // nullopt means the merges cannot be made; an empty list means that none were asked for.
        Steps steps = plan ? Steps(std::in_place) : std::nullopt;
        for (const auto& step : plan.value_or(BMUnit::MergePlan{}))
            steps->emplace_back(step.item->itemID, step.Consumption());
        return steps;
    }

    // Opens a loaded row for changes, so a test that uses it has to put the old values back.
    static ItemInfo& Row(std::int32_t itemID) { return const_cast<ItemInfo&>(*BMUnit::GetItemInfo(itemID)); }
};

TEST_F(MergePlanTest, LowerGradesMakeUpForWhatIsLacking)
{
    // {9, 0, 2} lacks one copy of Sword + 2: that takes 3 of Sword + 1, and these take 9 of Sword.
    // With 9,000,000,000 copies the most is 715,827,882, since three times that is the last
    // multiple of 3 within a signed 32-bit number.
    const struct {
        std::array<std::int64_t, 3> held;
        std::int32_t itemID, count, most;
        Steps steps;
    } cases[] = {
        {{7, 2, 0}, Sword + 1, 1, 1, {{{Sword, 3}, {Sword + 1, 3}}}},
        {{7, 2, 0}, Sword + 1, 2, 1, std::nullopt},
        {{7, 2, 0}, Sword + 1, 0, 1, Steps(std::in_place)},
        {{9, 3, 0}, Sword + 1, 1, 2, {{{Sword + 1, 3}}}},
        {{9, 0, 2}, Sword + 2, 1, 1, {{{Sword, 9}, {Sword + 1, 3}, {Sword + 2, 3}}}},
        {{9'000'000'000, 0, 0}, Sword, 715'827'882, 715'827'882, {{{Sword, 2'147'483'646}}}},
        {{9, 9, 9}, Sword + 5, 1, 0, std::nullopt},
    };
    for (const auto& c : cases) {
        Hold(c.held);
        EXPECT_EQ(BMUnit::GetMostMerges(c.itemID), c.most) << c.itemID;
        EXPECT_EQ(Plan(c.itemID, c.count), c.steps) << c.itemID << " x " << c.count;
    }
}

TEST_F(MergePlanTest, FaultyRowsEndThePlan)
{
    Hold({9, 1, 0});
    // Sword and Sword + 1 now lead to each other. The 9 copies make 3, which with the 1 held allow
    // one merge; a second must fail rather than go round.
    Row(Sword + 1).result_itemID = Sword;
    EXPECT_EQ(BMUnit::GetMostMerges(Sword + 1), 1);
    EXPECT_EQ(Plan(Sword + 1, 2), std::nullopt);

    Row(Sword).req_itemCount = 0;
    EXPECT_EQ(BMUnit::GetMostMerges(Sword), 0);
    EXPECT_EQ(Plan(Sword, 1), std::nullopt);

    Row(Sword + 1).result_itemID = Sword + 2;
    Row(Sword).req_itemCount = 3;
}

TEST_F(MergePlanTest, HighGradesAlsoAskForMaterialAndDiamonds)
{
    const auto plain = BMUnit::GetItemInfo(Sword), high = BMUnit::GetItemInfo(Sword + 4);
    EXPECT_TRUE(BMUnit::GetMergeExtras({{plain, 5}}).empty());
    const auto extras = BMUnit::GetMergeExtras({{plain, 5}, {high, 2}, {high, 1}});
    ASSERT_EQ(extras.size(), 2u);
    EXPECT_EQ(extras[0]->Value1, 3 * high->ResourceVal_1);
    EXPECT_EQ(extras[1]->Value1, 3 * high->gradeUp_Diamond);
}

TEST(Discount, IsTruncatedAndNeverPaysOut)
{
    EXPECT_EQ(BMUnit::GetDiscountedGold(1000, 150), 850);
    // The discount is in thousandths and is itself cut down: 1.9 becomes 1, which leaves 18, not
    // 17.
    EXPECT_EQ(BMUnit::GetDiscountedGold(19, 100), 18);
    EXPECT_EQ(BMUnit::GetDiscountedGold(1000, -50), 1000);
    EXPECT_EQ(BMUnit::GetDiscountedGold(1000, 2000), 0);
}

} // namespace
