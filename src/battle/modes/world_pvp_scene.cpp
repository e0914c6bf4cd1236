#include "account/firebase_message.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_result.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/live_link.h"
#include "battle/modes/world_arena_mode.h"
#include "battle/modes/world_arena_route.h"
#include "battle/modes/world_arena_scene.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/rules/arenas/arena_kinds.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/login.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/game/world_arena.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/session/arean_result.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace {

constexpr std::int32_t GiveUpQuestionText = 5388;

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

constexpr LiveLink::Mode Mode{
    .content = ContentsType::WorldArena,
    .scene = SceneType::EWorldArenaPlay,
    .state = &BRNetMatchServer::matchState,
    .early = &BRNetMatchServer::arenaSyncNotPacket,
    .steps = &MatchServer::OnArenaSyncNot,
    .askForBattle = [](std::int32_t accountID, std::int64_t roomIndex) { MatchServer::CheckPlayStateReq(accountID, roomIndex); },
    .onBattleGiven = &MatchServer::OnCheckPlayStateAck,
    .dungeon = [] { return RulesOf(ArenaKind::WorldArena).dungeonID; },
    .isHost = [] { return BMUserInfo::State().worldArenaInfo->hostAccountID == BMUserInfo::State().AccountID; },
};

} // namespace

// A world arena battle between two clients. The host computes it and reports its end; when he is gone, the other does.
// A client that has fallen out of step logs in again, opens this scene anew and is given the battle as it stands.
class WorldPvPScene : public WorldArenaScene {
public:
    FIELDS_OF(WorldArenaScene)

    // For testers: tries the way back into the battle.
    void TestEnd()
    {
        if (!BMFirebaseMessage::IsReal())
            live.ComeBackByLogin();
    }
    void WinTest() override {}
    METHODS(TestEnd)

protected:
    void Created() override
    {
        WorldArenaScene::Created();
        Match().openingBattle = this;
    }

    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<LiveWorldArenaMode>(Arena().matchUser); }

    std::unique_ptr<StepRoute> CreateRoute() override
    {
        auto made = std::make_unique<WorldArenaRoute>();
        route = made.get();
        return made;
    }

    void Prepare() override
    {
        WorldArenaScene::Prepare();
        battle->RoomManager = Arena().hostAccountID;
        live.Begin(Mode, battle.get(), *route, [this] { return hasResult || (battle->hasEnded && IsOpponentAway()); });
        Game().OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) {
            if (failed.requestID != RmiChannel::AnyRequest || !hasReported || hasResult)
                return;
            IsOpponentAway() ? Game().LogInAnew() : live.ComeBackByLogin();
        });
        // The report may have been lost, and nobody else makes it.
        GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) {
            if (error == 0 && IsOpponentAway())
                hasReported = false;
        });
    }

    void InitHUD() override
    {
        if (arenaHud)
            arenaHud->Init(battle.get(), *Arena().matchUserArenaInfo);
    }

    // Who plays which side is not the host's to say.
    void LoadingComplete() override
    {
        for (const auto& team : battle->teamInfo)
            team->accountID = team->team == battle->myTeam ? BMUserInfo::State().AccountID : OpponentID();
        live.LoadingComplete();
    }

    void CheckTimer() override
    {
        if (battle->IsClosed() || hasResult || Match().matchState == MachPvPState::Loading)
            return;
        WorldArenaScene::CheckTimer();
        if (!IsOpponentAway())
            return WatchOpponent();

        // What he was to do as the host now falls to this client.
        if (endReport.IsSent())
            SendEndWorldArenaReq();
        else if (hasGivenUp)
            route->RM_GiveUpNot(*battle, /*enermy=*/false);
    }

    void Puase() override
    {
        if (!asking.IsRunning())
            asking = RunWith(this, AskWhetherToGiveUp());
    }

    void GameEnd() override { SendEndWorldArenaReq(); }

    // The server's verdict counts: its notice may overtake the last packet, and a client that was away has seen none.
    void Ended(const AreanResult& result) override
    {
        live.StopRejoining();
        asking.Stop();
        BMPopupBox::ClosePopupBox("PopupboxYesNo"_popup);
        if (!battle->hasEnded)
            RunWith(this, StopBattleSoon());
        if (Match().IsRealConnectServer())
            MatchServer::EndWorldArenaReq(Arena().roomIndex);
        ShowDungeonResultPopupbox(result, result.brAreanResult->iWinLose == DungeonClear::Won);
    }

    void Destroyed() override
    {
        WorldArenaScene::Destroyed();
        live.Close();
        if (!live.IsLeaving())
            return;
        Match().matchState = MachPvPState::Loading;
        Match().Disconnect();
    }

private:
    static std::int32_t OpponentID() { return Arena().matchUserArenaInfo->iAccountID; }

    bool IsOpponentAway() const
    {
        const auto team = battle->GetBaseTeamAccountID(OpponentID());
        return team && team->offlineMode;
    }

    // An opponent who stays connected but sends nothing of use is left behind.
    void WatchOpponent()
    {
        if (!live.IsOutOfPatience(live.IsWaiting(endReport) || hasGivenUp))
            return;
        for (const auto& team : battle->teamInfo)
            if (team->team != battle->myTeam)
                route->SendAway(*battle, team->accountID = OpponentID());
    }

    // The end

    // The battle goes on meanwhile.
    Sequence AskWhetherToGiveUp()
    {
        co_await Seconds(PauseDelay);
        if (battle->checkGameEnd || battle->IsClosed() || hasResult)
            co_return;
        const auto question = BMPopupBox::ShowQuestion(BMString::GetString(GiveUpQuestionText), this, [this] {
            hasGivenUp = true;
            route->ClickGiveUPBtn(*battle);
        });
        question->strYesBtn = "battle.giveUp"_text;
        question->strNoBtn = "battle.resume"_text;
        question->isYesALoss = true;
        co_await Next(question->subjectYes.Merge(question->subjectNo));
    }

    void SendEndWorldArenaReq()
    {
        route->TakeOver(*battle);
        if (!battle->IsRoomManager() || battle->IsClosed() || hasResult || std::exchange(hasReported, true))
            return;
        GameServer::EndWorldArenaReq(
            battle->dungeonID, OpponentID(), battle->winTeam == TeamType::Ally ? DungeonClear::Won : DungeonClear::Lost,
            Truncate(Arena().GetUserTotalPower()), Truncate(Arena().GetMatchUserTotalPower()), Arena().roomIndex);
    }

    // The end packet, which fills the damage meter, is given a moment.
    Sequence StopBattleSoon()
    {
        co_await RealSeconds(1);
        battle->Close();
    }

    WorldArenaRoute* route = nullptr; // the battle's
    LiveLink live;
    RunSlot asking;
    bool hasGivenUp = false;
    bool hasReported = false;
};
COMPONENT(WorldPvPScene)
