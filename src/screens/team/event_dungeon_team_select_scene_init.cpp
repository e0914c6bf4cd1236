/*
 * Starts event dungeons on top of the shared launch scene. A press on the start button and a
 * repeated run both end in InGameStart; the launch scene then relies on the overrides here for the
 * ticket check, the request, the reply to wait for and the battle scene.
 */
#include "base/enums/modes/party_type.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/popups/purchase_popups.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/dungeons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/team_launch_scene.h"

// The team screen of the event dungeons. Every attempt costs their own ticket.
class EventDungeonTeamSelectSceneInit : public TeamLaunchScene, public IDungeonRepeat {
public:
    Link<ResourceReward> ticketCompareReward;
    FIELDS_OF(TeamLaunchScene, ticketCompareReward)

    void InGameRepeatStart(std::int32_t) override { InGameStart(); }

protected:
    void Start() override
    {
        TeamLaunchScene::Start();
        ticketCompareReward->Init(Ref<BRResourceInfo>::Make(Tickets()));
    }

    void OnStartPressed() override
    {
        // A start by hand ends any earlier series of repeats. InGameRepeatStart leaves the record
        // alone, since it continues one.
        BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
        InGameStart();
    }

    bool MayStart() override { return BMPopupBox::HasOrOffer(Tickets(), BMError::Error_NotEnoughEventDungeonJoinCost); }

    void SendStart(const PartySlots& changed) override
    {
        GameServer::EventDungeonStartReq(dungeonData->DungeonID(), changed, 0, ToInt(BMUserInfo::ConvertPartyInfo(partyType)));
    }

    bool CountsBaseHeroes() const override { return true; }
    Stream<std::int32_t> StartReply() const override { return GameServer::OnEventDungeonStartAck(); }
    bool PlaysStory() const override { return false; }
    SceneType BattleScene() const override { return SceneType::EEventDungeonPlayScene; }

private:
    // The cell on the screen and the check before the start both use this, so the cost shown is
    // the cost checked.
    BRResourceInfo Tickets() const { return {ResourceType::EventDungeonTicket, -1, -1, dungeonData->UseTickCount}; }
};
COMPONENT(EventDungeonTeamSelectSceneInit)
