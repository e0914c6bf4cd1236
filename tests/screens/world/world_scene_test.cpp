/*
 * Checks the world map as the hub of the game's modes: its buttons lead to their scenes and back,
 * a refused request keeps the player on the map, and the merchant, the hide button and the locks
 * behave as shown. The fixture opens the map for a veteran, and a derived one does so for a new
 * player, for whom places are still locked.
 */
#include "base/records/shops/br_packman.h"
#include "battle/preview/dungeon_search_unit_movement.h"
#include "data/player/offers/merchants.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "support/game_test.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using enum SceneType;

namespace {

class WorldScene : public GameTest {
protected:
    explicit WorldScene(PlayerKind kind = PlayerKind::Veteran) : GameTest(kind)
    {
        Go(EWorldScene);
        Pass(0.6);
        // Warnings raised while the map opens are taken out here, before the test itself begins.
        TakeWarnings();
    }
};

TEST_F(WorldScene, EachPlaceLeadsToItsScene)
{
    for (const auto& [button, scene] : {std::pair{"OrdealBtn", EOrdealDungeonStageSelect},
                                        {"BossDungeonBtn", EBossDungeonStageSelect},
                                        {"TrainingTowerBtn", ETrainingTowerDungeon},
                                        {"HeroDungeonBtn", EHeroDungeonChapterSelect},
                                        {"WorldRaidBtn", EWorldRaidMain},
                                        {"CollectionBookBtn", EWorldCollectionBook},
                                        {"RoguelikeBtn", EHeartHeaterSelect},
                                        {"DimensionGapBtn", EDimentionGapStageSelect},
                                        {"ShopUI", EWorldPackmanScenePrefab},
                                        {"WorldShopBtn", EWorldShop}}) {
        Press(button);
        EXPECT_EQ(BMScene::CurrentScene(), scene) << button;
        // The way back is part of the check, since the next button can only be pressed on the map.
        BMScene::PreScene();
        Settle();
    }
    ExpectStoreMatchesAccount();

    Press("Back");
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(WorldScene, ARefusedDoorStaysShutAndCanBeTriedAgain)
{
    RefuseNext("JoinaHeartHeaterReq");
    Press("RoguelikeBtn");
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EWorldScene);

    // Only the next request was to be refused, so the same button now has to work, which shows
    // that the refusal left nothing blocked.
    Press("RoguelikeBtn");
    EXPECT_EQ(BMScene::CurrentScene(), EHeartHeaterSelect);
}

TEST_F(WorldScene, TheMerchantStaysUntilHisTimeIsUp)
{
    const DateTime first = BMUserInfo::GetPackman()->tmReset;
    EXPECT_TRUE(Named("ShopTimer")->IsShown());
    EXPECT_THAT(BMUserInfo::GetPackmanGoodList(), testing::Not(IsEmpty()));

    RestartBoth();
    Go(EWorldScene);
    // An equal reset time means the same visit goes on: the restart must not bring a new merchant.
    // After nine hours his time is over, and a reload has to fetch a later one.
    EXPECT_EQ(BMUserInfo::GetPackman()->tmReset, first);

    Advance(TimeSpan::FromHours(9));
    BMScene::ReloadScene();
    Settle();
    EXPECT_GT(BMUserInfo::GetPackman()->tmReset, first);
}

TEST_F(WorldScene, TheEyeLeavesOnlyTheHeroesAndBringsTheMapBack)
{
    const auto map = Named("Background")->Get<CanvasGroup>();
    // The first press hides the map and the second restores it. While hidden it must also let
    // touches through, and the heroes have to be there in both states.
    for (const bool hidden : {true, false}) {
        Press("MoveBtn");
        Pass(0.6);
        EXPECT_EQ(map->Alpha(), hidden ? 0 : 1);
        EXPECT_EQ(map->BlocksTouches(), !hidden);
        EXPECT_THAT(Scene::Root().GetAllBelow<DungeonSearchUnitMovement>(), testing::Not(IsEmpty()));
    }
}

class WorldSceneOfANewPlayer : public WorldScene {
protected:
    WorldSceneOfANewPlayer() : WorldScene(PlayerKind::New) {}
};

TEST_F(WorldSceneOfANewPlayer, LockedPlacesSayWhenTheyOpenAndCarryNoBadge)
{
    EXPECT_FALSE(Named("HeroDungeonBtn")->Get<Button>()->IsUsable());
    EXPECT_FALSE(Named("HeroDungeonAlarm")->IsShown());
    EXPECT_FALSE(Named("BossDungeonAlarm")->IsShown());
    EXPECT_THAT(ShownTexts(), Contains("Opens at rank 10"));
}

} // namespace
