#include "account/firebase_message.h"
#include "base/enums/battle/multy_play_state.h"
#include "base/records/account/br_play_state.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/arenas/br_arena_result.h"
#include "base/records/br_pair_int2.h"
#include "base/step_packet_head.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/world_arena_mode.h"
#include "battle/modes/world_arena_route.h"
#include "battle/modes/world_arena_scene.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/arean_result.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace {

using Packet = Ref<BRPlayGamePacket>;

constexpr std::int32_t WorldArenaDungeon = 40003;
constexpr std::int32_t GiveUpQuestionText = 5388;

constexpr double PauseDelay = 0.3;
// Far more than an opponent needs to load the battle and to let his countdown run out.
constexpr float PatienceSeconds = 45;
// While the program slept in the background, nothing could be heard.
constexpr float LongestFrame = 1;
constexpr double EndNoticeSeconds = 8;

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

// As the last login has told.
bool IsMatchRunning()
{
    const auto state = BMUserInfo::State().brPlayState;
    return state && state->iModeID == ToInt(ContentsType::WorldArena) &&
           (state->iPlayState == ToInt(MultyPlayState::ProcessPlaying) ||
            state->iPlayState == ToInt(MultyPlayState::PracticeProcessPlaying));
}

void LogOutcome(std::int32_t error)
{
    Log::Info("matchServer.OnConnnectServer : {} {}", error, BMUserInfo::GetTimeToString());
}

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
            ComeBackByLogin();
    }
    void WinTest() override {}
    METHODS(TestEnd)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<LiveWorldArenaMode>(Arena().matchUser); }
    std::unique_ptr<StepRoute> CreateRoute() override { return std::make_unique<WorldArenaRoute>(); }

    void Prepare() override
    {
        WorldArenaScene::Prepare();
        battle->RoomManager = Arena().hostAccountID;
        FollowRelay();
        FollowLinks();
        Match().matchState = MachPvPState::LoadingReady;
        RunWith(this, TakeEarlyPackets());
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
        ReplayBuffer();
        Match().matchState = MachPvPState::PlayingReady;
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
            Route().RM_GiveUpNot(*battle, false);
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
        rejoining.Stop();
        asking.Stop();
        BMPopupBox::ClosePopupBox(EPopupboxType::PopupboxYesNo);
        if (!battle->hasEnded)
            RunWith(this, StopBattleSoon());
        if (Match().IsRealConnectServer())
            Match().proxy.EndWorldArenaReq(RmiContext::Reliable, Arena().roomIndex);
        ShowDungeonResultPopupbox(result, result.brAreanResult->iWinLose == DungeonClear::Won);
    }

    void Destroyed() override
    {
        WorldArenaScene::Destroyed();
        if (isReopening)
            return;
        Match().matchState = MachPvPState::Loading;
        Match().Disconnect();
    }

private:
    WorldArenaRoute& Route() const { return static_cast<WorldArenaRoute&>(*battle->route); }
    static std::int32_t OpponentID() { return Arena().matchUserArenaInfo->iAccountID; }

    bool IsOpponentAway() const
    {
        const auto team = battle->GetBaseTeamAccountID(OpponentID());
        return team && team->offlineMode;
    }

    // The relay

    void FollowRelay()
    {
        Match().OnArenaSyncNot().Subscribe(this, [this](const Packet& packet) {
            ReplayBuffer();
            Route().MultySyncNot(*battle, *packet);
        });
        Match().OnMultyReplaySyncNot().Subscribe(this, [this](const Packet& packet) { ReconnectAction(*packet); });
        Match().OnOfflineUserInfoNot().Subscribe(
            this, [this](const Ref<BRPairInt2>& notice) { Route().HearOfLeaving(*battle, notice->first, notice->second); });
        Match().OnOnlineUserInfoNot().Subscribe(this, [this](std::int32_t account) { Route().HearOfReturn(*battle, account); });
    }

    // In the next frame the loop awaits the snapshot, which may have come while the scene was being opened.
    Sequence TakeEarlyPackets()
    {
        co_await NextFrame();
        ReplayBuffer();
    }

    // The route holds each packet until the loop has come to it.
    void ReplayBuffer()
    {
        for (const Packet& packet : std::exchange(Match().arenaSyncNotPacket, {}))
            ReconnectAction(*packet);
    }

    // One who has only just come back is not sent away again.
    void ReconnectAction(const BRPlayGamePacket& packet)
    {
        if (GetPacketClassType(packet) != PlayPacketClassType::ECheckLastPacket)
            Route().MultySyncNot(*battle, packet);
    }

    // An opponent who stays connected but sends nothing of use is left behind.
    void WatchOpponent()
    {
        const bool isShowingEnd = battle->hasEnded && (battle->IsRoomManager() || !endReport.IsSent());
        const bool isWaiting = !battle->isControlOpen && !battle->steps.current.IsRunning() && !isShowingEnd;
        secondsWaited = isWaiting || hasGivenUp ? secondsWaited + std::min(Clock::RealDeltaTime(), LongestFrame) : 0;
        if (secondsWaited < PatienceSeconds)
            return;
        secondsWaited = 0;
        for (const auto& team : battle->teamInfo)
            if (team->team != battle->myTeam)
                Route().SendAway(*battle, team->accountID = OpponentID());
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
            Route().ClickGiveUPBtn(*battle);
        });
        question->strYesBtn = "battle.giveUp"_text;
        question->strNoBtn = "battle.resume"_text;
        question->isYesALoss = true;
        co_await Next(question->subjectYes.Merge(question->subjectNo));
    }

    void SendEndWorldArenaReq()
    {
        Route().TakeOver(*battle);
        if (!battle->IsRoomManager() || battle->IsClosed() || hasResult || std::exchange(hasReported, true))
            return;
        Game().proxy.EndWorldArenaReq(RmiContext::Reliable, BMUserInfo::State().SelectDungeon, OpponentID(),
                                      battle->winTeam == TeamType::Ally ? DungeonClear::Won : DungeonClear::Lost,
                                      Truncate(Arena().GetUserTotalPower()), Truncate(Arena().GetMatchUserTotalPower()),
                                      Arena().roomIndex);
    }

    // The end packet, which fills the damage meter, is given a moment.
    Sequence StopBattleSoon()
    {
        co_await RealSeconds(1);
        battle->Close();
    }

    // The way back

    // A broken link has lost what was under way, even if it could resume.
    void FollowLinks()
    {
        const auto isLoss = [](const FailedRequest& failed) { return failed.requestID == RmiChannel::AnyRequest; };
        Match().OnRequestFailed().Where(isLoss).Subscribe(this, [this] {
            if (!rejoining.IsRunning())
                ComeBackByLogin();
        });
        Game().OnRequestFailed().Where(isLoss).Subscribe(this, [this] {
            if (hasReported)
                ComeBackByLogin();
        });
        Game().OnLogin().Subscribe(this, [this](std::int32_t error) {
            if (error == 0 && !hasResult)
                rejoining = RunWith(this, Rejoin());
        });
    }

    void ComeBackByLogin()
    {
        if (hasResult || battle->IsClosed())
            return;
        battle->Close();
        Match().Disconnect();
        Game().LogInAnew();
    }

    Sequence Rejoin()
    {
        battle->Close();
        Match().Disconnect();
        if (!IsMatchRunning()) {
            co_await RealSeconds(EndNoticeSeconds);
            co_return co_await LeaveForHub();
        }

        Match().Connect();
        const std::int32_t joined = co_await Next(Match().OnConnnectServer());
        LogOutcome(joined);
        if (joined != 0)
            co_return co_await LeaveForHub();

        Match().proxy.CheckPlayStateReq(RmiContext::Reliable, BMUserInfo::State().AccountID,
                                        BMUserInfo::State().brPlayState->RoomIndex);
        const auto lost = Match().OnRequestFailed().Select([](const FailedRequest& failed) { return failed.error.value_or(-1); });
        const std::int32_t checked = co_await Next(Match().OnCheckPlayStateAck().Merge(lost));
        LogOutcome(checked);
        if (checked != 0)
            co_return co_await LeaveForHub();

        co_await Until([] { return !BMScene::isMoveScene(); });
        isReopening = true;
        BMUserInfo::SetContents(ContentsType::WorldArena, WorldArenaDungeon);
        BMScene::LoadScene(SceneType::EWorldArenaPlay, /*stack*/ false, /*refresh*/ true);
    }

    RunSlot asking;
    RunSlot rejoining;
    float secondsWaited = 0;
    bool hasGivenUp = false;
    bool hasReported = false;
    bool isReopening = false;
};
COMPONENT(WorldPvPScene)
