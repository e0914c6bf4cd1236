/*
 * Opens the preview of a skin from the store and checks where each way out of it leads: a
 * purchase, a refusal, going back, or a skin that isn't known. TryOn always puts the store's skin
 * tab beneath the preview, so leaving it has a place to return to.
 */
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"

#include <gmock/gmock.h>

namespace {

using testing::Contains;

constexpr std::int32_t SkinTab = 16;

class SkinShop : public GameTest {
protected:
    void TryOn(std::int32_t skinID, std::int32_t goodsUID)
    {
        Go(Ref<SAShop>::Make(SceneType::EStore, SkinTab));
        Go(Ref<SASkinShop>::Make(skinID, BMUserInfo::GetShopInfo(goodsUID)));
    }
};

TEST_F(SkinShop, ARefusedPurchaseStaysAndAGoodOneLeadsBackToTheSkinTab)
{
    TryOn(70004, 1604);
    EXPECT_THAT(ShownTexts(), Contains("Swordmaster Lucan"));
    RefuseNext("BuyShopGoodsReq");
    Press("Next/buyBtn");
    Press("Buttons/BuyBtn");
    // The refusal's message and the purchase popup are both closed, which leaves the preview
    // itself to be checked.
    BMPopupBox::CloseAllPopupBox();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::ESkinShop);

    Press("Next/buyBtn");
    Press("Buttons/BuyBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EStore);
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::HeroSkin, 70004), 1);
    BMPopupBox::CloseAllPopupBox();
    Settle();

    // The store must still be able to open the preview again after it was left through a purchase.
    Press("ToPreviewBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::ESkinShop);
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EStore);
    ExpectStoreMatchesAccount();
}

TEST_F(SkinShop, ATeamScreenFurtherBackKeepsItsDungeon)
{
    // The dungeon is chosen before the team screen opens. The store and the preview then lie on
    // top of it, and two steps back must find 25001 still chosen.
    BMUserInfo::SetContents(ContentsType::BossDungeon, 25001);
    Go(SceneType::EBossDungeonTeamSetting);
    TryOn(70004, 1604);
    PressBack();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EBossDungeonTeamSetting);
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 25001);
}

TEST_F(SkinShop, TheWorldShopOpensOnItsOwnGoodsAfterAPreview)
{
    TryOn(70004, 1604);
    Go(SceneType::EWorldShop);
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("Swordmaster Lucan")));
}

TEST_F(SkinShop, AnOwnedSkinAndOneWithoutItsHeroAreNotForSale)
{
    TryOn(70001, 1601);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skins.owned"_text)));
    // TapNamed gives false when there is no such button to tap.
    EXPECT_FALSE(SimulatedInput::TapNamed("Next/buyBtn"));

    Go(SceneType::EMenu);
    // A new player lacks the hero that skin 70006 belongs to.
    SignIn(PlayerKind::New);
    TryOn(70006, 1606);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("skins.needsHero"_text)));
    EXPECT_FALSE(SimulatedInput::TapNamed("Next/buyBtn"));
}

TEST_F(SkinShop, WithoutAKnownSkinItIsLeftAtOnce)
{
    // Neither -1 nor 79999 is a known skin, so the preview closes by itself and the store is on
    // show again.
    for (const std::int32_t skinID : {-1, 79999}) {
        TryOn(skinID, 1601);
        Settle();
        EXPECT_EQ(BMScene::CurrentScene(), SceneType::EStore);
    }
}

} // namespace
