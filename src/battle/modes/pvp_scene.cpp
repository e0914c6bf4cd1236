/*
 * Plays a ranked arena battle from the start to the return to the lobby. The opponent chosen
 * beforehand goes into the mode, and the end request names him again. The server's reply to that
 * request, not the end of the battle, opens the result popup. Closing the popup asks for admission
 * to the arena, and the scene is left once that is settled.
 */
#include "base/enums/modes/party_type.h"
#include "battle/modes/arena_battle_scene.h"
#include "battle/modes/arena_mode.h"
#include "battle/units/base_play_unit.h"
#include "data/player/player_state.h"
#include "data/player/records/arena_match_user.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/notices.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "net/session/arean_result.h"
#include "net/session/request_guard.h"

namespace {

// The ID of the passive that each unit of the second team gets.
constexpr std::int32_t DefendersPassive = 1;

class RankedArenaMode : public FrenziedArenaMode {
public:
    using FrenziedArenaMode::FrenziedArenaMode;

    void SetBonusPassive(Battle& battle) override
    {
        // Only the second team gains the passive; the first team's units are left as they are.
        for (const auto& unit : battle.GetTeamUnits(UnitTeam::Team2p))
            unit->bonusPassive.push_back(DefendersPassive);
    }
};

} // namespace

// The arena's battle. Its result leads back to the lobby, with a new standing.
class PvPScene : public ArenaBattleScene {
public:
    FIELDS_OF(ArenaBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        // The mode is kept under its own type until AnnounceFrenzy has received it, and only then
        // returned as a plain BattleMode.
        auto mode = std::make_unique<RankedArenaMode>(ContentsType::ArenaAttack, Opponent());
        AnnounceFrenzy(*mode);
        return mode;
    }

    // The join has named the seed.
    void SeedRandom() override {}

    void Start() override
    {
        // The skip flag is cleared for this battle, while the cover follows the separate setting
        // for arena battles.
        BMUserInfo::State().SkipBattle = false;
        ShowSkipCover(BMUserInfo::State().skipBattlePvp);
        // The subscription is made before the base scene starts, so it is in place before any end
        // request can be answered. First lets only one reply through, so the result opens once.
        GameServer::OnPlayAreanRewardAck().First().Subscribe(this, [this](const Ref<AreanResult>& reply) { ShowResult(*reply); });
        ArenaBattleScene::Start();
    }

    void GameEnd() override
    {
        const PlayerState& player = BMUserInfo::State();
        // Both sides' strength is sent: the player's from his attack party, truncated to a whole
        // number, and the opponent's from his defence party.
        GameServer::PlayAreanRewardReq(RmiContext::FastEncryp, player.selectPvPMatchPlayerUID, battle->dungeonClear,
                                       Truncate(BMUnit::GetLocalUserTotalPower(ToInt(PartyType::ArenaAttack))),
                                       Opponent()->GetTotalPower(ContentsType::ArenaDefense), battle->dungeonID, "",
                                       battle->autoPlayOn, fmt::format("turn {}", battle->currentTurn));
    }

private:
    void ShowResult(const AreanResult& reply)
    {
        // The end report is told of the answer before anything is shown.
        endReport.Answered();
        const auto result = Ref<PBDungeonResult>::Make();
        result->dungeonID = battle->dungeonID;
        result->dungeonName = BMContents::DungeonName(result->dungeonID);
        result->modePvp = true;
        result->clear = battle->dungeonClear == DungeonClear::Won;
        // The popup offers neither a further stage nor a retry, and endPreScene is off because the
        // way out runs through callEnd below.
        result->endPreScene = result->nextStageVisible = result->retryVisible = false;
        result->listResource = reply.reward;
        result->arenaResult = reply.brAreanResult;
        result->callEnd.Subscribe(this, [this] { ReturnToLobby(); });
        BMPopupBox::ShowPopupBox(result);

        // The cover is lifted only after the popup has been requested.
        LiftSkipCover();
        BMUserInfo::ShowWaitingRankUp();
    }

    // Also without a new standing: nothing else leads out of a finished battle.
    void ReturnToLobby()
    {
        // The wait for admission is set up only if Send accepts the request, and First makes it
        // lead back just once.
        if (standing.Send(this, [] { ArenaDoors::Ask(ArenaKind::Arena); }, nullptr, BMScene::PreScene))
            ArenaDoors::OnAdmitted(ArenaKind::Arena).First().Subscribe(this, BMScene::PreScene);
    }

    RequestGuard standing;
};
COMPONENT(PvPScene)
