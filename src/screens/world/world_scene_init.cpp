#include "battle/preview/dungeon_search_unit_movement.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/offers/npc_requests.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/doors.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/protocol/game/merchant.h"
#include "net/protocol/game/shops.h"
#include "screens/world/world_map_scene.h"

namespace {

// Where those stand who hand out requests.
constexpr std::int32_t AtTheShop = 2;
constexpr std::int32_t AtTheMerchant = 3;

// With the map out of their way, the heroes walk so many times further into the landscape.
constexpr float RoamingRate = 5;

constexpr double RefreshSeconds = 60;

} // namespace

// The world: a map with a place for each mode beside the story.
class WorldSceneInit : public WorldMapScene {
public:
    Link<Button> backBtn, moveBtn;
    Link<Button> roguelikeBtn, ordealBtn, bossDungeonBtn, trainingTowerBtn, heroDungeonBtn, dimensionGapBtn, worldRaidBtn;
    Link<Button> shopUI, collectionBookBtn, worldShopBtn;
    Link<SceneObject> heroDungeonAlarm, bossDungeonAlarm, shopRequestAlarm, worldShopAlarm;
    Link<SceneObject> UnitRootObject;
    FIELDS_OF(WorldMapScene, backBtn, moveBtn, roguelikeBtn, ordealBtn, bossDungeonBtn, trainingTowerBtn, heroDungeonBtn,
              dimensionGapBtn, worldRaidBtn, shopUI, collectionBookBtn, worldShopBtn, heroDungeonAlarm, bossDungeonAlarm,
              shopRequestAlarm, worldShopAlarm, UnitRootObject)

protected:
    void Start() override
    {
        WorldMapScene::Start();
        backBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        WireOpenDoors();
        WireAskingDoors();
        RunWith(this, ShowBadges());

        moveBtn->OnPress().Subscribe(this, [this] { move.Set(!move.Value()); });
        move.Subscribe(this, [this](bool hidden) {
            for (const auto& walker : UnitRootObject->GetAllBelow<DungeonSearchUnitMovement>())
                walker->SetPositionOffSetRate(hidden ? RoamingRate : 1);
        });
    }

private:
    void WireOpenDoors()
    {
        using enum SceneType;
        for (const auto& [button, scene] : {std::pair(ordealBtn, EOrdealDungeonStageSelect),
                                            {bossDungeonBtn, EBossDungeonStageSelect},
                                            {heroDungeonBtn, EHeroDungeonChapterSelect},
                                            {trainingTowerBtn, ETrainingTowerDungeon},
                                            {worldRaidBtn, EWorldRaidMain},
                                            {collectionBookBtn, EWorldCollectionBook}})
            button->OnPress().Subscribe(this, [scene] { BMScene::LoadScene(scene); });
    }

    void WireAskingDoors()
    {
        roguelikeBtn->OnPress().Subscribe(this, [this] { doors.ToHeartHeater(); });
        dimensionGapBtn->OnPress().Subscribe(this, [this] { doors.ToDimensionGap(); });
        shopUI->OnPress().Subscribe(
            this, [this] { doors.To(SceneType::EWorldPackmanScenePrefab, [] { GameServer::GetPackmanInfoReq(); }); });
        worldShopBtn->OnPress().Subscribe(
            this, [this] { doors.To(SceneType::EWorldShop, [] { GameServer::GetLimitedShopInfoReq(); }); });
    }

    // A frame later, when the locks have settled which buttons can be used.
    Sequence ShowBadges()
    {
        co_await NextFrame();
        KeepDrawn(this, [this] { DrawBadges(); }, Interval(RefreshSeconds)); // some work ends by the clock
    }

    void DrawBadges()
    {
        heroDungeonAlarm->Show(heroDungeonBtn->IsUsable() && BMUserInfo::IsEnablePlayHeroDungeon());
        bossDungeonAlarm->Show(bossDungeonBtn->IsUsable() && BMUserInfo::IsBossAdventureEnd());
        shopRequestAlarm->Show(BMUserInfo::CheckClearRequest(AtTheMerchant));
        worldShopAlarm->Show(BMUserInfo::CheckClearRequest(AtTheShop));
    }

    Doors doors;
};
COMPONENT(WorldSceneInit)
