/*
 * Builds player records by hand, changes them and reads the fields back: resource amounts, a party
 * slot, an artifact, star rewards and session state. The last two tests work on the BRLocalData
 * singleton, so the list sizes they expect hold only if those lists were empty beforehand.
 */
#include "base/enums/battle/skill_slot.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/br_local_data.h"
#include "data/player/player_test.h"
#include "data/player/records/br_post_resource_info.h"
#include "data/player/records/br_star_resource_info.h"
#include "engine/core/ref.h"

using testing::ElementsAre;

namespace {

using RecordsTest = EngineTest;

} // namespace

TEST_F(RecordsTest, AmountsAddOnlyUnderTheirKeyAndStopAtTheirLimits)
{
    // Value1 and Value2 sit at the edge of their types, so adding 5 and -1 must clamp instead of
    // wrapping, and doubling must keep them there. Value3 has room: (1 + 2) * 2 = 6. The Cash
    // amount has another key and changes nothing.
    BRResourceInfo gold(ResourceType::Gold, -1, -1, INT64_MAX - 1, INT32_MIN, 1);
    gold.AddValue(*Amount(ResourceType::Cash, -7)).AddValue({ResourceType::Gold, -1, -1, 5, -1, 2}).MultiplyValue(2);
    EXPECT_EQ(std::tuple(gold.Value1, gold.Value2, gold.Value3), std::tuple(INT64_MAX, INT32_MIN, 6));

    // The receiver is subtracted from the argument, 1000 - 1200 = -200, and differing types do not
    // prevent it.
    const auto difference = Amount(ResourceType::Gold, 1200)->GetDifferenceValue(*Amount(ResourceType::Cash, 1000));
    EXPECT_EQ(difference->ToString(), "Type1(0), Type2(-1), Type3(-1), Value1(-200), Value2(0), Value3(0)");
}

TEST_F(RecordsTest, SkillSwitches)
{
    BRPartyInfo slot;
    slot.SetSkillOff(SkillSlot::ChainSkill, true);
    slot.SetSkillOff(SkillSlot::None, true);
    EXPECT_TRUE(slot.CheckSkillOff(SkillSlot::None));
    EXPECT_FALSE(slot.CheckSkillOff(SkillSlot::Chain1));
    slot.SetSkillOff(SkillSlot::None, false);
    // Clearing None drops its own bit and leaves the 8 set through ChainSkill.
    EXPECT_EQ(slot.SkillOnOff, 8);
}

TEST_F(RecordsTest, AnArtifactsCloneHasSlotsOfItsOwn)
{
    BRArtifactInfo artifact{.UID = 77};
    // Effects count when their ArtifactUID matches the artifact: 2 + 3 = 5, without the points of
    // owner -1.
    for (const auto& [owner, points] : {std::pair(77, 2), std::pair(77, 3), std::pair(-1, 5)})
        artifact.vecEffectInfo.push_back(New<BRArtifactEffectInfo>({.ArtifactUID = owner, .UseUpgradePoint = points}));
    // If the clone shared its effects, the sum below would be 103.
    artifact.Clone()->vecEffectInfo[0]->UseUpgradePoint = 100;
    EXPECT_EQ(artifact.GetUpgradePoint(), 5);
}

TEST_F(RecordsTest, StarRewardsLeaveTheListButNeverTouchMail)
{
    std::vector<Ref<BRResourceInfo>> shown = {Ref<BRPostResourceInfo>::Make(*Amount(ResourceType::Gold, 50)),
                                              Amount(ResourceType::Gold, 50), Amount(ResourceType::Cash, 80)};
    BRStarResourceInfo::ConvertToStarResource(
        {Amount(ResourceType::Gold, 50), Amount(ResourceType::Cash, 50), Amount(ResourceType::Item, 1, 9)}, shown);

    // The mail entry keeps its 50, the plain 50 Gold is used up and removed, and Cash keeps 80 -
    // 50 = 30.
    EXPECT_THAT(FieldOfEach(shown, &BRResourceInfo::Value1), ElementsAre(50, 30));
    EXPECT_TRUE(shown[0].As<BRPostResourceInfo>());
    // Item matches nothing in the shown list but is recorded as a star reward all the same.
    ASSERT_EQ(BRLocalData::Instance().dungeonGetStarReward.size(), 3u);
    EXPECT_TRUE(BRLocalData::Instance().dungeonGetStarReward[2].As<BRStarResourceInfo>());
}

TEST_F(RecordsTest, TheHubForgetsSelectionsButNotPurchasesStillToBeShown)
{
    auto& local = BRLocalData::Instance();
    local.SelectHardMode = true;
    local.SelectDungeonSeason = 1;
    local.SaveBillingData.emplace_back();
    local.Clear();
    EXPECT_FALSE(local.SelectHardMode);
    EXPECT_EQ(local.SelectDungeonSeason, 1);
    EXPECT_EQ(local.SaveBillingData.size(), 1u);
}
