/*
 * Fits the shared team scene to a friend battle by overriding its hooks: which request starts it,
 * which reply it waits for and which scene follows. The friend's account comes from the argument
 * of the current scene.
 */
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "widgets/team/team_launch_scene.h"

// The team for a practice battle against a friend's defence.
class FriendAttackTeamSelectSceneInit : public TeamLaunchScene {
public:
    FIELDS_OF(TeamLaunchScene)

protected:
    Stream<std::int32_t> StartReply() const override { return GameServer::OnFriendPvpStartAck(); }

    void SendStart(const PartySlots& changed) override
    {
        // If the scene was entered with another kind of argument, no request is sent.
        if (const auto shown = BMScene::CurrentArg().As<SAFriendAttack>())
            GameServer::FriendPvpStartReq(shown->accountID, changed);
    }

    bool PlaysStory() const override { return false; }
    SceneType BattleScene() const override { return SceneType::FriendPvPScene; }
    bool LeadsPastPreScene() const override { return true; }
};
COMPONENT(FriendAttackTeamSelectSceneInit)
