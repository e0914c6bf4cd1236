/*
 * Fills in what the shared stage screen leaves open for story dungeons: the start request and the
 * battle scene.
 */
#include "data/rules/dungeons/dungeon_data.h"
#include "net/protocol/game/dungeons.h"
#include "screens/team/stage_team_select_scene.h"

// The team screen of the story dungeons.
class DungeonTeamSelectSceneInit : public StageTeamSelectScene {
public:
    FIELDS_OF(StageTeamSelectScene)

protected:
    void SendStageStart(const PartySlots& changed) override { GameServer::DungeonStartReq(dungeonData->DungeonID(), changed); }

    // The story plays until the dungeon has been cleared once.
    bool PlaysStory() const override { return !IsCleared(); }
    SceneType BattleScene() const override { return SceneType::EDungeonPlay; }
};
COMPONENT(DungeonTeamSelectSceneInit)
