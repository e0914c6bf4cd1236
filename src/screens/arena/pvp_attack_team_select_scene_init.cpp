/*
 * Lets the player choose the team for an arena battle and starts that battle, either shown or
 * skipped. Both start buttons go through StartGame, which notes the choice before it calls
 * InGameStart; SendStart then hands it to ArenaLaunch::Join. The remaining overrides tell
 * TeamLaunchScene which reply belongs to the start and which scene is the battle.
 */
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/day_refresh.h"
#include "net/game_server/arenas.h"
#include "screens/arena/arena_launch.h"
#include "widgets/team/team_launch_scene.h"

// The team that attacks in the arena. Until one is stored it begins as the defence team.
class PvPAttackTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<Button> btnSkipStart; // optional
    FIELDS_OF(TeamLaunchScene, btnSkipStart)

protected:
    void Created() override
    {
        TeamLaunchScene::Created();
        if (BMUserInfo::CheckEmptyParty(PartyType::ArenaAttack))
            FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(PartyType::ArenaDefense), partyType);
    }

    void Start() override
    {
        // A skip chosen for an earlier battle must not carry over to this one.
        BMUserInfo::State().skipBattlePvp = false;
        if (btnSkipStart)
            ArenaLaunch::InitSkipButton(btnSkipStart).Subscribe(this, [this] { StartGame(/*skips=*/true); });
        TeamLaunchScene::Start();
        KeepTicketsFilled(this);
    }

    void OnStartPressed() override { StartGame(/*skips=*/false); }
    Stream<std::int32_t> StartReply() const override { return GameServer::OnJoinArenaAck(); }
    void SendStart(const PartySlots& changed) override { ArenaLaunch::Join(changed, isSkipped); }
    bool PlaysStory() const override { return false; }
    SceneType BattleScene() const override { return SceneType::EPvP; }
    bool LeadsPastPreScene() const override { return true; } // to the lobby

private:
    void StartGame(bool skips)
    {
        isSkipped = skips;
        InGameStart();
    }

    // Carries the choice from StartGame to SendStart, whose parameters have no place for it.
    bool isSkipped = false;
};
COMPONENT(PvPAttackTeamSelectSceneInit)
