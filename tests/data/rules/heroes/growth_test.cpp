/*
 * Checks the rules for raising heroes and for what comes back when they are released. Each check
 * function returns the first error it meets, so the tests fix the order of the conditions as well
 * as the conditions themselves. Most of them start with nothing held, expect the error of each
 * cost, and end with None once all is paid. Awakening nodes carry a state: -1 is not learned, 0 is
 * learned but not active, and 1 is active. The last two tests sum up the returned resources in a
 * map.
 */
#include "data/rules/heroes/growth.h"

#include "content/rows/possessions/awakening_rows.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/returns.h"
#include "support/hero_rules_test.h"

namespace {

using namespace SampleHeroes;
using enum BMError;
using Type = ResourceType;
using testing::ElementsAre;

constexpr std::int32_t Caelan = 27; // his normal tiers go up to 7, Aldric's to 6
// Picks which GroupSplit resource Aldric pays with for a tier or a grade.
constexpr std::int32_t Light = 4;

class Growth : public HeroRulesTest {};

TEST_F(Growth, LevelUpAsksForARowThenTheRankThenTheCosts)
{
    // No row leads on from level 65, and this is found before rank or costs are looked at.
    EXPECT_EQ(BMUnit::CheckLevelUp(*Hero(Aldric, 65)), Error_CheckLevelUpNoneLevelupInfo);

    BMUserInfo::State().Exp = 4500; // rank 3
    // The rank limits the level to be reached: at rank 3 a hero may go from 2 to 3, but not from 3
    // to 4.
    EXPECT_EQ(BMUnit::CheckLevelUp(*Hero(Aldric, 3)), Error_CheckLevelUpUserRank);
    const auto check = [] { return BMUnit::CheckLevelUp(*Hero(Aldric, 2)); };
    // Each entry pairs a cost with the error expected while it is not covered. Their order is the
    // order in which the costs are checked.
    ExpectCosts(check,
                {{{Type::Gold, -1, 300}, Error_CheckLevelUpResource1}, {{Type::LvUpMet, -1, 30}, Error_CheckLevelUpResource2}});
    EXPECT_EQ(check(), None);

    RunEvent(8009);
    // The event lifts the rank limit, so the same step from level 3 now gets as far as the gold
    // check.
    EXPECT_EQ(BMUnit::CheckLevelUp(*Hero(Aldric, 3)), Error_CheckLevelUpResource1);
}

TEST_F(Growth, TierUpAsksForTheGradeOnlyAfterTheCosts)
{
    EXPECT_EQ(BMUnit::CheckTierUp(*Hero(Aldric, 1, 8)), Error_CheckTierUpNoneTierInfo);
    EXPECT_EQ(BMUnit::CheckTierUp(*Hero(Unknown)), Error_CheckTierUpNoneTierInfo);
    // Tier 6 is Aldric's highest, which is a different error from having no row at all.
    EXPECT_EQ(BMUnit::CheckTierUp(*Hero(Aldric, 1, 6)), Error_CheckTierUpGrade);

    const auto hero = Hero(Aldric, 30, 2, 0);
    // The hero is captured by reference, so the grade set further down is seen by the same check.
    const auto check = [&] { return BMUnit::CheckTierUp(*hero); };
    ExpectCosts(check, {{{Type::Gold, -1, 15000}, Error_CheckTierUpResource1},
                        {{Type::TierUpMet, -1, 30}, Error_CheckTierUpResource2},
                        {{Type::GroupSplit, Light, 10}, Error_CheckTierUpResource3}});
    // All three costs are covered by now, which leaves the grade as the last obstacle. Tier 3 is
    // refused at grade 0 and allowed at grade 1.
    EXPECT_EQ(check(), Error_CheckTierUpNotEnoughUnitGrade);
    hero->Grade = 1;
    EXPECT_EQ(check(), None);
}

TEST_F(Growth, GradeUpNumbersItsErrorsByTheMaterial)
{
    EXPECT_EQ(BMUnit::CheckGradeUp(*Hero(Unknown), 1), Error_CheckGradeUpNoneGradeUpInfo);
    // The wanted grade is compared with the next one before the maximum is considered: from 5,
    // asking for 7 skips a grade, while 6 is the next but lies past the end.
    EXPECT_EQ(BMUnit::CheckGradeUp(*Hero(Aldric, 1, 0, 5), 7), Error_CheckGradeUpNotNextGrade);
    EXPECT_EQ(BMUnit::CheckGradeUp(*Hero(Aldric, 1, 0, 5), 6), Error_CheckGradeUpMaxGrade);

    const auto check = [] { return BMUnit::CheckGradeUp(*Hero(Aldric, 1, 0, 4), 5); };
    // Pieces come first here, so missing gold is the second resource error, while for levels and
    // tiers it is the first.
    ExpectCosts(check, {{{Type::UnitPieces, Aldric, 50}, Error_CheckGradeUpResource1},
                        {{Type::Gold, -1, 50000}, Error_CheckGradeUpResource2},
                        {{Type::GroupSplit, Light, 20}, Error_CheckGradeUpResource3}});
    EXPECT_EQ(check(), None);
}

TEST_F(Growth, TheHighestTierFollowsAwakeningAndTheServersSwitch)
{
    const auto hero = Awakened(Hero(Caelan), {{1, 1}, {11, 0}, {404, 1}});
    EXPECT_EQ(BMUnit::GetUnitMaxTier(hero), 8);
    // With this event running the extra tier from awakening is withdrawn, and Caelan falls back
    // from 8 to his normal 7.
    RunEvent(6008, "68");
    EXPECT_EQ(BMUnit::GetUnitMaxTier(hero), 7);
    EXPECT_EQ(BMUnit::GetUnitMaxTier(Hero(Aldric)), 6);

    // The event is still running, so the preview stops at tier 7 with that tier's highest level,
    // 60. One level less is not the maximum.
    const auto preview = BMUnit::GetDummyGradeUpUnit(*hero);
    EXPECT_EQ(std::tuple(preview->Level, preview->Tier, preview->Grade), std::tuple(60, 7, 1));
    EXPECT_TRUE(BMUnit::CheckMaxLevelUnit(*preview));
    EXPECT_FALSE(BMUnit::CheckMaxLevelUnit(Caelan, 59, 7));
    // Without a row there is no maximum to raise the copy to, so it keeps its level of 12.
    EXPECT_EQ(BMUnit::GetDummyGradeUpUnit(*Hero(Unknown, 12))->Level, 12);
}

// Node 3 follows node 1 or node 2; node 4 follows node 3 from grade 1 on.
TEST_F(Growth, ANodeNeedsAllItsGradeConditionsAndOneOfTheOthers)
{
    // For node 3, state 0 on node 2 is enough, but -1 on node 1 counts as not learned. An entry of
    // -1 for node 3 itself does not block learning it, while 0 does. Node 4 needs both grade 1 and
    // node 3, so either one alone fails.
    const struct {
        std::int32_t node, grade;
        std::vector<std::pair<std::int32_t, std::int32_t>> learned;
        BMError expected;
    } cases[] = {
        {3, 0, {}, Error_CheckAwakenNotConditionClear},
        {3, 0, {{1, -1}}, Error_CheckAwakenNotConditionClear},
        {3, 0, {{2, 0}}, None},
        {3, 0, {{1, 1}, {3, -1}}, None},
        {3, 0, {{1, 1}, {3, 0}}, Error_CheckAwakenLean},
        {4, 0, {{3, 1}}, Error_CheckAwakenNotConditionClear},
        {4, 1, {}, Error_CheckAwakenNotConditionClear},
        {4, 1, {{3, 1}}, None},
        {5, 2, {{4, 1}}, Error_CheckAwakenResource1},
    };
    // Eight pieces cover nodes 3 and 4 but not node 5, whose case therefore passes the conditions
    // and stops at the cost.
    Hold({Type::UnitPieces, Aldric, 8});
    for (const auto& [node, grade, learned, expected] : cases)
        EXPECT_EQ(BMUnit::CheckAwakenLean(*Awakened(Hero(Aldric, 1, 0, grade), learned), node), expected)
            << node << " after " << testing::PrintToString(learned);

    EXPECT_THAT(BMUnit::GetUnitAwakenPartsPrevOpenParts(Aldric, 3), ElementsAre(1, 2));
    EXPECT_THAT(BMUnit::GetUnitAwakenPartsNextOpenParts(Aldric, 3), ElementsAre(4));
}

TEST_F(Growth, ARadioGroupIsSwitchedOnceOneOfItsNodesIsLearned)
{
    // Node 1 is learned but does not belong to radio group 1, and node 7 is listed with -1.
    // Neither counts as a learned node of the group.
    EXPECT_EQ(BMUnit::CheckAwakenSelect(*Awakened(Hero(Aldric), {{1, 1}, {7, -1}}), 1), Error_CheckAwakenSelectDontLean);
    const auto check = [] { return BMUnit::CheckAwakenSelect(*Awakened(Hero(Aldric), {{7, 0}}), 1); };
    ExpectCosts(check, {{{Type::Gold, -1, 5000}, Error_CheckAwakenSelectCost}});
    EXPECT_EQ(check(), None);
}

// Reward 1 asks for 6: active nodes plus the grade.
TEST_F(Growth, BonusesComeNodeByNodeInTheOrderOfTheAbilities)
{
    SetTable(UnitTables, "unitAwakenBonusStat", R"([
        {"unitID": 1, "partsInfoID": 1, "statType": 2, "statEffect": 1},
        {"unitID": 1, "partsInfoID": 1, "statType": -1, "statEffect": 2},
        {"unitID": 1, "partsInfoID": 1, "statType": 0, "statEffect": 3},
        {"unitID": 1, "partsInfoID": 2, "statType": 2, "statEffect": 4},
        {"unitID": 1, "partsInfoID": 3, "statType": 2, "statEffect": 5}])");
    const auto hero = Awakened(Hero(Aldric), {{2, 1}, {3, 0}, {1, 1}});
    std::vector<float> values;
    for (const UnitStatEffect& bonus : BMUnit::GetAwakenBonusStat(*hero))
        values.push_back(bonus.stat_Effect);
    // Nodes follow the hero's own list, so node 2 gives its 4 before node 1. Within node 1 the
    // type 0 bonus precedes type 2, and the row with type -1 is dropped. Node 3 is not active and
    // gives nothing.
    EXPECT_THAT(values, ElementsAre(4, 3, 1));
    // Armor gathers the type 2 bonuses of both active nodes, 4 + 1.
    EXPECT_EQ(BMUnit::GetAwakenBonusStat(EUnitAbilityType::Armor, *hero), 5);
}

TEST_F(Growth, AwakeningRewardsAreClaimedInOrder)
{
    const auto hero = Awakened(Hero(Aldric, 1, 0, 3), {{1, 1}, {2, 1}, {7, 0}});
    // Reward 0 counts as claimed, so 1 is next. Asking for 0 again and skipping ahead to 2 give
    // different errors.
    hero->AwakenRewardGrade = 0;
    EXPECT_EQ(BMUnit::CheckAwakenRewardCondition(*hero, 9), Error_CheckAwakenRewardConditionNoneInfo);
    EXPECT_EQ(BMUnit::CheckAwakenRewardCondition(*hero, 0), Error_CheckAwakenRewardConditionOverIndex);
    EXPECT_EQ(BMUnit::CheckAwakenRewardCondition(*hero, 2), Error_CheckAwakenRewardConditionGetIndex);
    // Two active nodes and grade 3 make 5, one short of the 6 needed, since node 7 is learned but
    // not active. Grade 4 closes the gap.
    EXPECT_EQ(BMUnit::CheckAwakenReward(*hero), Error_CheckAwakenRewardConditionDontCondition);
    hero->Grade = 4;
    EXPECT_EQ(BMUnit::CheckAwakenReward(*hero), None);
}

TEST_F(Growth, ReleasedHeroesReturnOneSumForEachResource)
{
    BMUnit::ReturnMap result;
    EXPECT_FALSE(BMUnit::GetUnitRemoveResult({Hero(Unknown)}, result));
    // An unknown hero alone returns nothing and gives false. A level without a row, such as 500,
    // does not make the whole batch fail.
    EXPECT_TRUE(BMUnit::GetUnitRemoveResult({Hero(Aldric, 3, 2, 1), Hero(Maren), Hero(Aldric, 500)}, result));
    // Equal resources are merged into one entry, and the entries are compared in order.
    EXPECT_EQ(AmountsOf(result.Values()), (std::vector<Amount>{{Type::Gold, -1, 2000 + 1000 + 1000},
                                                               {Type::GroupSplit, Light, 2 + 5},
                                                               {Type::LvUpMet, -1, 50},
                                                               {Type::TierUpMet, -1, 30}}));
}

TEST_F(Growth, DecomposedPiecesReturnByRarenessBeyond32Bits)
{
    const auto pieces = [](std::int32_t hero, std::int64_t count) {
        return Ref<BRResourceInfo>::Make(Type::UnitPieces, hero, -1, count);
    };
    BMUnit::ReturnMap result;
    EXPECT_FALSE(BMUnit::GetPieceDecompostionResult({pieces(Unknown, 5)}, result));
    EXPECT_TRUE(BMUnit::GetPieceDecompostionResult({pieces(Aldric, 7), pieces(Caelan, 1'000'000'000)}, result));
    // Aldric's 7 pieces give 1 each and Caelan's 5 each, so 7 + 5'000'000'000. That is more than
    // the 4'294'967'295 an unsigned 32-bit number can hold.
    EXPECT_THAT(AmountsOf(result.Values()), ElementsAre(Amount{Type::PremiumUnitCommonMaterial, -1, 5'000'000'007}));
}

} // namespace
