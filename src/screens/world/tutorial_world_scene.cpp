#include "framework/scenes/bm_scene.h"
#include "net/game_server/merchant.h"
#include "screens/world/world_map_scene.h"

// The world in a tutorial. Once the merchant's wares have come, it leads to him.
class TutorialWorldScene : public WorldMapScene {
public:
    FIELDS_OF(WorldMapScene)

protected:
    void Start() override
    {
        WorldMapScene::Start();
        GameServer::OnGetPackmanInfoAck().Subscribe(
            this, [] { BMScene::LoadScene(SceneType::EWorldPackmanScenePrefab, {.stack = false}); });
    }
};
COMPONENT(TutorialWorldScene)
