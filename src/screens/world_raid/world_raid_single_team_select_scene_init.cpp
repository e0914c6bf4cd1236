/*
 * Runs the team screen for a raid fought alone, on top of the common launch scene. Creation clears
 * the raid info in the player state; Start fills in the title and the ticket display before the
 * base starts. Pressing start goes through the ticket step first, and the launch itself is handed
 * over as its continuation. The remaining overrides supply what differs for this mode: the slots
 * to send, the request, its reply and the battle scene.
 */
#include "base/records/account/br_resource_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/costs.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "framework/actions/world_raid_rooms.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/game_server/world_raid.h"
#include "net/protocol/game/world_raid.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/resources/user_resource_state_bar.h"
#include "widgets/team/team_launch_scene.h"

namespace {

// Sent where a room index is expected, since a raid fought alone has no waiting room.
constexpr std::int64_t NoRoom = -1;

} // namespace

// The team screen of a raid that is fought alone. The raid can be fought without its ticket.
class WorldRaidSingleTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<ResourceReward> ticketCost;
    Link<UserResourceStateBar> ticketCostBar;
    Link<BCTMPro> raidName;
    FIELDS_OF(TeamLaunchScene, ticketCost, ticketCostBar, raidName)

protected:
    void Created() override
    {
        TeamLaunchScene::Created();
        // The raid info belongs to the player state and outlasts this scene, so what an earlier
        // raid left there is dropped first.
        BMUserInfo::State().worldRaidInfo->Clear();
    }

    void Start() override
    {
        // dungeonData is read before the base Start runs, so it must be set by then.
        raidName->SetStringID(dungeonData->subtitleID);
        ticketCostBar->Init(Ticket());
        // A purchase can change how many tickets are held, so the cost is drawn again after each
        // shop reply.
        KeepDrawn(this, [this] { UpdateTicketCostUI(); }, GameServer::OnBuyShopGoodsAck());
        TeamLaunchScene::Start();
    }

    void OnStartPressed() override
    {
        WithWorldRaidTicket(GroupID(), BMContents::RaidAlone, this, [this] { InGameStart(); });
    }

    // The saved party also serves the rooms, whose positions are others. Alone, those stay empty.
    PartySlots SlotsToSend(const PartySlots& slots) const override
    {
        PartySlots sent = ChangedSlots(slots);
        const auto positions = BMContents::GetWorldRaidUnitPositions(BMContents::RaidAlone, 0);
        // Positions not used alone are sent as empty. If the solo positions are 1 to 4 and heroes
        // are saved at 2 and 5, one entry is added that empties 5, while 2 is left to
        // ChangedSlots. Saved slots without a hero need no entry.
        for (const auto& saved : BMUserInfo::GetPartyInfo(partyType))
            if (const auto position = static_cast<EUnitPosition>(saved->SlotIndex);
                saved->UnitUID != NoHeroUID && !std::ranges::count(positions, position))
                sent.push_back(CreatePartyInfo(partyType, position, NoHeroUID));
        return sent;
    }

    Stream<std::int32_t> StartReply() const override { return GameServer::OnWorldRaidGameStartAck(); }

    void SendStart(const PartySlots& changed) override
    {
        GameServer::WorldRaidGameStartReq(dungeonData->DungeonID(), changed, NoRoom);
    }

    bool PlaysStory() const override { return false; }
    SceneType BattleScene() const override { return SceneType::EWorldRaidSinglePlay; }

private:
    std::int32_t GroupID() const { return dungeonData->worldRaidDungeonList->groupID; }
    Ref<BRResourceInfo> Ticket() const { return BMContents::GetWorldRaidDungeonClearCost(GroupID(), BMContents::RaidAlone); }

    void UpdateTicketCostUI()
    {
        // Without a cost the cell is hidden and Init is skipped, as there is nothing to pass to
        // it.
        const auto cost = Ticket();
        ticketCost->Object()->Show(bool(cost));
        if (cost)
            ticketCost->Init(ChargedIfHeld(cost));
    }
};
COMPONENT(WorldRaidSingleTeamSelectSceneInit)
