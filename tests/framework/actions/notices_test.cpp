/*
 * Checks when a rise in rank is told after the server's changes are applied: at once by a popup,
 * or, during a battle, by a record kept in BRLocalData.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/enums/scene_type.h"
#include "content/rows/resource_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/change_set.h"
#include "data/player/player_test.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "support/screens_test.h"

using namespace BMUserInfo;

namespace {

class RankUpTest : public ScreensTest {
protected:
    RankUpTest()
    {
        // The second number is the experience at which a rank ends: 99 is still rank 1, 100 is
        // rank 2 and 310 is rank 3.
        State().RankInfo = {New<ScriptUserRankEXP>({1, 100}), New<ScriptUserRankEXP>({2, 300}), New<ScriptUserRankEXP>({3, 600})};
    }

    // Whether a popup was asked for at once.
    static bool Earn(std::int64_t exp)
    {
        CheckServerInfo({.vecAddResourceInfo = {Amount(ResourceType::FamePoint, exp)}, .vecChangeUserExp = {exp}});
        return BMPopupBox::CheckPopupBox("PopupBoxUserRankUp"_popup);
    }
};

} // namespace

TEST_F(RankUpTest, ANewRankIsShownAtOnce)
{
    EXPECT_FALSE(Earn(99));
    EXPECT_TRUE(Earn(100));
    EXPECT_FALSE(BRLocalData::Instance().rankupData);
}

TEST_F(RankUpTest, InBattlesItWaitsForTheResultWhichTellsOfAll)
{
    Earn(90);
    Go(SceneType::ETagArenaPlay);
    // Earn takes totals, not gains. From 90 to 120 the fame grows by 30, and from there to 310 by
    // 190 more, so the record says 220 and still starts at rank 1.
    for (const auto& [exp, rank, fame] : {std::tuple(120, 2, 30), std::tuple(310, 3, 220)}) {
        EXPECT_FALSE(Earn(exp));
        const auto kept = BRLocalData::Instance().rankupData;
        EXPECT_EQ(std::tuple(kept->prevRank, kept->nextRank, kept->famePoint), std::tuple(1, rank, fame));
    }
}
