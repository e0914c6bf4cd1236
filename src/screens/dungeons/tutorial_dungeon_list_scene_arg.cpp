/*
 * Sets up the story map of a tutorial at the stage given by selectDungeonID. Created stores the
 * selection before Start asks for the map, joins the dungeon scene on the server and shows the
 * number of alien dungeons.
 */
#include "data/player/battles/alien_dungeons.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "net/protocol/game/idle_rewards.h"
#include "screens/dungeons/dungeon_data_dependency.h"

// The story map in a tutorial, which stands at one stage.
class TutorialDungeonListSceneArg : public DungeonDataDependency {
public:
    ContentsType contentsType = ContentsType::Dungeon;
    std::int32_t selectDungeonID = -1;
    Link<SceneObject> UnitRootObject; // holds the map
    Link<Label> ailienBossCountText;
    Link<Button> ailienBossBtn;
    FIELDS_OF(DungeonDataDependency, contentsType, selectDungeonID, UnitRootObject, ailienBossCountText, ailienBossBtn)

protected:
    void Created() override
    {
        BMUserInfo::SetContents(contentsType, selectDungeonID);
        selectDungeon.Set(BMContents::GetDungeonData(selectDungeonID));
    }

    void Start() override
    {
        // NotNone holds back empty results, so the handler can use the map unchecked.
        BMContents::GetMapPrefab(selectDungeonID).NotNone().Subscribe(this, [this](const Link<SceneObject>& map) {
            backGround = map;
            map->SetParent(UnitRootObject);
            // As the first of its siblings, the map is drawn behind them.
            map->MoveToFirst();
        });
        GameServer::DungeonSceneJoinReq();
        UpdateAlienBoss();
    }

private:
    void UpdateAlienBoss()
    {
        // Read once, at Start; with no alien dungeons the button is hidden.
        const std::size_t count = BMUserInfo::GetAlienDungeonList().size();
        ailienBossCountText->SetText(std::to_string(count));
        ailienBossBtn->Object()->Show(count > 0);
    }

    Link<SceneObject> backGround;
};
COMPONENT(TutorialDungeonListSceneArg)
