/*
 * Starts a tag arena match from the ready screen, with the teams in the order the player has given
 * them there. StartGame takes the changed slots from teamInfo, sends them with the join and opens
 * the match when the reply arrives. Until then `joining` is busy, which makes IsStarting true and
 * holds the screen in ReadyScene.
 */
#include "base/records/arenas/br_arena_match_user.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/session/request_guard.h"
#include "screens/arena/ready_scene.h"
#include "screens/arena/secret_power.h"
#include "screens/arena/tag_arena_join.h"
#include "widgets/team/tag_arena_team_scroll_view.h"

// The player's three teams against the opponent's, round by round. Their order is stored by starting the match.
class TagArenaReadySceneInit : public ReadyScene {
public:
    Link<TagArenaTeamScrollView> teamInfo;
    std::int32_t powerHideValue = -1;
    Link<SceneObject> powerHideObj;
    FIELDS_OF(ReadyScene, teamInfo, powerHideValue, powerHideObj)

protected:
    const Venue& Here() const override { return Venue::TagArena(); }
    bool IsStarting() const override { return joining.IsBusy(); }

    void Start() override
    {
        BMUserInfo::State().skipBattleTagPvp = false;
        ReadyScene::Start();
        btnStart->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/false); });
        if (btnSkipStart)
            btnSkipStart->OnPress().Subscribe(this, [this] { StartGame(/*isSkipped=*/true); });
    }

    void ShowOpponent(const BRArenaMatchUser& opponent) override
    {
        ReadyScene::ShowOpponent(opponent);
        // ReadyScene calls this override for each newly selected opponent, so the secret is
        // decided afresh every time and does not stick from the one before.
        ShowPowerUnlessSecret(powerHideObj, powerHideValue, opponent.brArenaInfo);
    }

private:
    void StartGame(bool isSkipped)
    {
        // Without a value here nothing is sent and the screen stays as it is. A value with no
        // slots in it still starts the match.
        const auto changed = teamInfo->GetChangePartyInfo();
        const auto openBattle = [] { BMScene::LoadScene(SceneType::ETagArenaPlay, {.stack = false, .refresh = true}); };
        if (changed)
            joining.Send(this, [&] { SendJoinTagArena(*changed, isSkipped); }, GameServer::OnJoinTagArenaAck(), openBattle);
    }

    AimedGuard joining;
};
COMPONENT(TagArenaReadySceneInit)
