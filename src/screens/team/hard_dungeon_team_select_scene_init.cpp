/*
 * Adapts the shared stage screen to hard dungeons, with their own request, battle scene and ticket
 * count.
 */
#include "base/enums/rewards/resource_type.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/dungeons.h"
#include "screens/team/stage_team_select_scene.h"

// The team screen of the hard dungeons. It only shows their own tickets: the server holds that limit.
class HardDungeonTeamSelectSceneInit : public StageTeamSelectScene {
public:
    Link<BCTMPro> hardDungeonTicketCount;
    FIELDS_OF(StageTeamSelectScene, hardDungeonTicketCount)

protected:
    void Start() override
    {
        StageTeamSelectScene::Start();
        // Tickets can be bought while this screen is open, so the count is drawn again on the
        // shop's reply.
        KeepDrawn(this, [this] { ShowTickets(); }, GameServer::OnBuyShopGoodsAck());
    }

    void SendStageStart(const PartySlots& changed) override
    {
        GameServer::HardDungeonStartReq(dungeonData->DungeonID(), changed);
    }

    SceneType BattleScene() const override { return SceneType::EHardDungeonPlay; }

private:
    // Display only. The check before the start is final in the base class and looks at
    // TotalDungeonTicket instead.
    void ShowTickets() { hardDungeonTicketCount->SetText(BMUserInfo::GetResourceValue(ResourceType::HardDungeonTicket)); }
};
COMPONENT(HardDungeonTeamSelectSceneInit)
