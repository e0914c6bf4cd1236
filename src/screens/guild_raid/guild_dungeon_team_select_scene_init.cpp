#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_raid.h"
#include "widgets/team/team_launch_scene.h"

// The team screen before a stage of the guild raid.
class GuildDungeonTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<BCTMPro> ticketText; // what a fight takes, and what is left
    FIELDS_OF(TeamLaunchScene, ticketText)

protected:
    void Start() override
    {
        TeamLaunchScene::Start();
        KeepDrawn(this, [this] { ticketText->SetText(TicketsForBattle, BMUserInfo::State().GuildMember->RaidTicketCount); });
    }

    void SendStart(const PartySlots& changed) override { GameServer::GuildRaidStartReq(dungeonData->DungeonID(), changed); }

    SceneType BattleScene() const override { return SceneType::EGuildDungeonPlay; }

private:
    static constexpr std::int32_t TicketsForBattle = 1;
};
COMPONENT(GuildDungeonTeamSelectSceneInit)
