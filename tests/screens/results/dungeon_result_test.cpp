/*
 * Shows a won dungeon's result to a new player whose clear count is 5 and checks what comes next.
 * A story, where one plays, holds back the offer; the stage then decides between a sale and a
 * summon.
 */
#include "account/auth.h"
#include "base/enums/rewards/collection_type.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

namespace {

class DungeonResult : public GameTest {
protected:
    const EPopupboxType Sale = "PopupboxLimitSaleShop"_popup;

    // The first chapter's end opens a sale.
    DungeonResult() : GameTest(PlayerKind::New)
    {
        Arrange([] { Server::Count(CollectionType::DungeonClearCount, 5); });
        Go(SceneType::EDungeonList);
    }

    void Win(std::int32_t stage)
    {
        const auto result = Ref<PBDungeonResult>::Make();
        result->dungeonID = stage;
        result->clear = true;
        BMPopupBox::ShowPopupBox(result);
        Settle();
    }
};

} // namespace

TEST_F(DungeonResult, AStoryIsToldBeforeTheOffers)
{
    // With 0 the story is not skipped, so the sale has to wait behind it until "skip" is pressed.
    BMAuth::Unsaved().skipScenario = 0;
    Win(5);
    Pass(5);
    EXPECT_TRUE(IsOpen("PopupboxScenario"_popup));
    EXPECT_FALSE(IsOpen(Sale));
    Press("skip");
    EXPECT_TRUE(IsOpen(Sale));
}

TEST_F(DungeonResult, WithoutAStoryASummonIsOfferedAtOnceInPlaceOfASale)
{
    // No sale opens for stage 3; OkBtn leads to the summoning scene instead.
    Win(3);
    EXPECT_FALSE(IsOpen(Sale));
    Press("OkBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
}
