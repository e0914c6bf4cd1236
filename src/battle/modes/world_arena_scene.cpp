/*
 * Carries a world arena battle from its start countdown to the return to the lobby. Prepare sets
 * up the countdown and waits for the game server's word on the end, which sets hasResult and goes
 * on to the derived scene's Ended. The result popup is filled from that same word, and its end
 * callback leads to ReturnToLobby.
 */
#include "battle/modes/world_arena_scene.h"

#include "battle/modes/live_link.h"
#include "battle/modes/world_arena_mode.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/world_arena.h"
#include "net/session/arean_result.h"

namespace {

constexpr std::int32_t FirstBonusText = 23599;

} // namespace

WorldArenaInfo& WorldArenaScene::Arena()
{
    return *BMUserInfo::State().worldArenaInfo;
}

void WorldArenaScene::Prepare()
{
    countdown.Init(battle.get(), *controls, checkTimerSeccond);

    // The answer to this client's own report and the server's notice are merged, so whichever
    // comes first ends the battle here and the other is dropped.
    GameServer::OnEndWorldArenaAck()
        .Merge(GameServer::OnEndWorldArenaNot())
        .First()
        .Subscribe(this, [this](const Ref<AreanResult>& result) {
            // Set before Ended runs, so that code called from there already sees the battle as
            // settled.
            hasResult = true;
            endReport.Answered();
            Ended(*result);
        });
    GameServer::OnEndWorldArenaTeamSelectAck().Subscribe(this, [this](std::int32_t error) {
        // Once the result is in, an error no longer throws the player out, and the result popup
        // stays.
        if (error != 0 && !hasResult)
            RunWith(this, LeaveForHub());
    });
}

void WorldArenaScene::NextTurnView()
{
    // Turn 1 shows text 23599, and turn 2, if it is still a bonus turn, text 23600. Turn 0 and
    // turns past BonusTurns show nothing.
    if (battle->currentTurn >= 1 && battle->currentTurn <= WorldArenaMode::BonusTurns)
        BMPopupBox::ShowToast(BMString::GetString(FirstBonusText + battle->currentTurn - 1));
}

void WorldArenaScene::ShowDungeonResultPopupbox(const AreanResult& result, bool isWon)
{
    const auto shown = Ref<PBDungeonResult>::Make();
    shown->dungeonID = battle->dungeonID;
    shown->dungeonName = BMContents::DungeonName(shown->dungeonID);
    shown->clear = isWon;
    shown->endPreScene = shown->nextStageVisible = shown->retryVisible = false;
    shown->listResource = result.reward;
    shown->arenaResult = result.brAreanResult;
    shown->notifyArenaDailyRewardReception = result.isReceiveFirstPlayReward;
    shown->callEnd.Subscribe(this, [this] { ReturnToLobby(); });
    BMPopupBox::ShowPopupBox(shown);
    BMUserInfo::ShowWaitingRankUp();
}

// When Send returns false nothing is subscribed, so such a call adds no second way out of the
// scene.
void WorldArenaScene::ReturnToLobby()
{
    // A new tier is shown first, and the lobby opens when the player has seen it.
    if (join.Send(this, [] { ArenaDoors::Ask(ArenaKind::WorldArena); }, nullptr, [this] { RunWith(this, LeaveForHub()); }))
        ArenaDoors::OnAdmitted(ArenaKind::WorldArena).First().Subscribe(this, BMScene::PreScene);
}
