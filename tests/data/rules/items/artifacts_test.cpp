/*
 * Tests the rules for artifacts: experience from material, points spent on options and their
 * costs, sell prices, and the recipes of bosses. Cases build their artifacts with Artifact and
 * pass them to BMUnit functions; two tests also replace a table to get sums beyond 32 bits. The
 * last test joins recipes and dungeon floors, to show that a boss drops the kinds of resource its
 * recipes take.
 */
#include "data/rules/items/artifacts.h"

#include "base/enums/modes/boss_dungeon_artifact_boss_type.h"
#include "content/rows/possessions/artifact_rows.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/towers.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using enum BMError;
using Stat = EUnitItemAbilityType;
using testing::ElementsAre;
using testing::IsEmpty;

// The levels of a grade-3 artifact take 100, 200, 300, 400 and 500 experience. The material gives 500.
constexpr std::int32_t Helm = 30103;
constexpr std::int32_t Material = 30901;
// It may spend 4 points, 3 on one option.
constexpr std::int32_t BestHelm = 30105;

class ArtifactsTest : public HeroRulesTest {};

TEST_F(ArtifactsTest, ExperienceRaisesLevelsAndIsLostAtTheTop)
{
    const auto helm = Artifact(Helm);
    helm->MaterialEXP = 50;
    // Experience added, then the level and the rest expected. The helm starts at 50, so 300 makes
    // 350, which pays for 100 and 200 and leaves 50 at level 2. With 1500 it has 1550, and the 50
    // beyond the top are dropped. The last value does not fit 32 bits.
    const std::tuple<std::int64_t, std::int32_t, std::int32_t> cases[] = {
        {49, 0, 99}, {50, 1, 0}, {300, 2, 50}, {1449, 4, 499}, {1500, 5, 0}, {5'000'000'000, 5, 0},
    };
    for (const auto& [added, level, exp] : cases) {
        const auto next = BMUnit::GetNextArtifactInfo(*helm, added);
        EXPECT_EQ(std::pair(next->EnchantLevel, next->MaterialEXP), std::pair(level, exp)) << added;
    }
    // The next state comes back as a separate record; the artifact passed in keeps its experience.
    EXPECT_EQ(helm->MaterialEXP, 50);
}

TEST_F(ArtifactsTest, MaterialIsRefusedOnceTheSelectionReachesTheTop)
{
    const auto material = Artifact(Material);
    const auto used = Artifact(Helm);
    // Two materials bring 1000 of the 1500 that the top takes, so the used helm must bring 500. It
    // does so with 450 stored, not with 449, so it counts for 50 more than it holds.
    used->MaterialEXP = 449;
    const auto check = [&] { return BMUnit::CheckArtifactEnhance(*Artifact(Helm), {material, material, used}, *material); };
    EXPECT_EQ(check(), None);
    ++used->MaterialEXP;
    EXPECT_EQ(check(), Error_ArtifactEnhanceMaxLevelOverExp);

    EXPECT_TRUE(BMUnit::CheckArtifactEnhance(*Artifact(Helm, 4)));
    EXPECT_FALSE(BMUnit::CheckArtifactEnhance(*Artifact(Helm, 5)));
    EXPECT_FALSE(BMUnit::CheckArtifactEnhance(*material));
}

TEST_F(ArtifactsTest, AnOptionIsRaisedAtTheTopLevelWithinItsLimits)
{
    constexpr BMError NotAtTop = Error_ArtifactRandomStatUpgradeNotYetEnhanceMaxLevel;
    constexpr BMError NoRow = Error_ArtifactRandomStatUpgradeCanNotFoundArtifactOptionEnhanceInfo;
    // firstOption answers for option 0, anyOption for the artifact as a whole. With 3 points on AP
    // that option is full, yet the fourth may still go to HP. With 2 and 2 all are spent, unless
    // HP is marked empty: then its points do not count.
    const struct {
        const char* name;
        Ref<BRArtifactInfo> artifact;
        BMError firstOption;
        bool anyOption;
    } cases[] = {
        {"below the top", Artifact(BestHelm, 4, {{Stat::AP}}), NotAtTop, false},
        {"no item row", Artifact(Unknown, 5, {{Stat::AP}}), NotAtTop, false},
        {"grade without a limit", Artifact(Helm, 5, {{Stat::AP}}), NoRow, false},
        {"no such option", Artifact(BestHelm, 5), NoRow, false},
        {"this option full", Artifact(BestHelm, 5, {{Stat::AP, 0, 3}, {Stat::HP}}), NoRow, true},
        {"all points spent", Artifact(BestHelm, 5, {{Stat::AP, 0, 2}, {Stat::HP, 0, 2}}),
         Error_ArtifactRandomStatUpgradeAlreadyMaxLevel, false},
        {"points of an empty option", Artifact(BestHelm, 5, {{Stat::AP, 0, 2}, {Stat::HP, 0, 2, true}}), None, true},
    };
    for (const auto& [name, artifact, firstOption, anyOption] : cases) {
        EXPECT_EQ(BMUnit::CheckArtifactRandomStatUpgrade(*artifact, 0), firstOption) << name;
        EXPECT_EQ(BMUnit::CheckArtifactRandomStatUpgrade(*artifact), anyOption) << name;
    }
}

TEST_F(ArtifactsTest, TwoCostsOfOneResourceBecomeOne)
{
    // The row used is one level above the points spent. A cost type of -1 means no cost, while a
    // missing one reads as 0, which is Gold. So row 3 asks twice for Gold, and the two must add up
    // to 4,000,000,000.
    SetTable(UnitTables, "artifactOptionEnhanceinfo", R"([
        {"Grade": 5, "StatType": 1, "Level": 1, "Cost_1_ResourceVal1": 5, "Cost_2_ResourceType1": -1},
        {"Grade": 5, "StatType": 1, "Level": 2, "Cost_1_ResourceVal1": 5, "Cost_2_ResourceType1": 2, "Cost_2_ResourceVal1": 7},
        {"Grade": 5, "StatType": 1, "Level": 3, "Cost_1_ResourceVal1": 2000000000, "Cost_2_ResourceVal1": 2000000000}])");
    const auto cost = [](std::int32_t spent) {
        return AmountsOf(BMUnit::GetArtifactRandomStatUpgradeCost(*Artifact(BestHelm, 5, {{Stat::AP, 0, spent}}), 0));
    };
    EXPECT_THAT(cost(0), ElementsAre(Amount{ResourceType::Gold, 0, 5}));
    EXPECT_THAT(cost(1), ElementsAre(Amount{ResourceType::Gold, 0, 5}, Amount{ResourceType::LvUpMet, 0, 7}));
    EXPECT_THAT(cost(2), ElementsAre(Amount{ResourceType::Gold, 0, 4'000'000'000}));
    EXPECT_THAT(cost(3), IsEmpty());
}

TEST_F(ArtifactsTest, TheSellPriceSkipsMissingRowsAndDoesNotWrap)
{
    // Level 9 and the unknown ID have no row and add nothing; 3200 is the price of the other two.
    EXPECT_EQ(BMUnit::GetSellArtifactPrice({Artifact(Helm, 1), Artifact(Helm, 9), Artifact(Unknown), Artifact(Material)}), 3200);
    SetTable(UnitTables, "artifactEnhanceTable", R"([{"Grade": 3, "itemType": 7, "sellGold": 2000000000}])");
    EXPECT_EQ(BMUnit::GetSellArtifactPrice({Artifact(Helm), Artifact(Helm)}), 4'000'000'000);
}

TEST_F(ArtifactsTest, ABossListsItsBestRecipeFirst)
{
    std::vector<std::int32_t> recipes;
    for (const auto& recipe : BMUnit::GetBossArtifactCreateList(BossDungeonArtifactBossType::Salamender))
        recipes.push_back(recipe->CreateGroup);
    // This is not plain descending order: 115 comes after 15, but before 14.
    EXPECT_THAT(recipes, ElementsAre(15, 115, 14, 114, 13, 113));
}

TEST_F(ArtifactsTest, EachBossDropsWhatItsRecipesTake)
{
    for (const auto boss : EnumValues<BossDungeonArtifactBossType>()) {
        std::set<Type3Key> drops;
        // The first floor alone is read, and kinds of resource are compared, not amounts.
        for (const auto& drop : BMContents::GetBossDungeonFloorList(ToInt(boss)).front()->FixedReward())
            drops.insert(drop->ToBRResourceInfo()->GetType3Key());
        for (const auto& recipe : BMUnit::GetBossArtifactCreateList(boss))
            for (const auto& cost : recipe->GetCost())
                EXPECT_TRUE(drops.contains(cost->GetType3Key())) << EnumName(boss) << ", recipe " << recipe->CreateGroup;
    }
}

} // namespace
