#include "account/auth.h"
#include "base/enums/rewards/collection_type.h"
#include "data/player/br_local_data.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

using testing::Contains;

namespace {

class DungeonResult : public GameTest {
protected:
    const EPopupboxType Story = "PopupboxScenario"_popup;
    const EPopupboxType NewRank = "PopupBoxUserRankUp"_popup;
    const EPopupboxType Sale = "PopupboxLimitSaleShop"_popup;

    // The first chapter's end opens a sale.
    DungeonResult() : GameTest(PlayerKind::New)
    {
        Arrange([] { Server::Count(CollectionType::DungeonClearCount, 5); });
        Go(SceneType::EDungeonList);
    }

    void Win(std::int32_t stage)
    {
        BRLocalData::Instance().rankupData = Ref<PBUserRankUp>::Make();
        const auto result = Ref<PBDungeonResult>::Make();
        result->dungeonID = stage;
        result->clear = true;
        BMPopupBox::ShowPopupBox(result);
        Settle();
        Pass(0.3);
    }
};

} // namespace

TEST_F(DungeonResult, TheStoryComesFirstThenTheVerdictANewRankAndTheOffers)
{
    BMAuth::Unsaved().skipScenario = 0;
    Win(5);
    Pass(5);
    EXPECT_TRUE(IsOpen(Story));
    EXPECT_FALSE(IsOpen(NewRank));
    Press("skip");
    EXPECT_FALSE(IsOpen(Story) || IsOpen(NewRank) || IsOpen(Sale));
    Pass(1.5);
    EXPECT_TRUE(IsOpen(NewRank));
    EXPECT_FALSE(IsOpen(Sale));
    Pass(3);
    EXPECT_FALSE(IsOpen(NewRank));
    EXPECT_TRUE(IsOpen(Sale));
}

TEST_F(DungeonResult, WhoLeavesAtOnceIsOfferedTheSummonFirst)
{
    Win(3);
    Press("Ways/Back/CloseBtn");
    Pass(3);
    Press("OkBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
}

TEST_F(DungeonResult, WhoLeavesAtOnceMissesNeitherHisRankNorTheSale)
{
    Win(1);
    Press("Ways/Back/CloseBtn");
    Go(SceneType::EMenu);
    EXPECT_TRUE(IsOpen(NewRank));
    EXPECT_THAT(TakeRequests(), Contains("OpenEventGoodsReq"));
}
