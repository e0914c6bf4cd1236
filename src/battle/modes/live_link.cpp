#include "battle/modes/live_link.h"

#include "base/enums/battle/multy_play_state.h"
#include "base/records/account/br_play_state.h"
#include "base/records/br_pair_int2.h"
#include "base/step_packet_head.h"
#include "battle/core/battle.h"
#include "battle/core/play_base_team.h"
#include "battle/modes/match_route.h"
#include "battle/scene/end_report.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/match_server/arena_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace {

// Far more than another player needs to load the battle and to let his countdown run out.
constexpr float PatienceSeconds = 45;
// While the program slept in the background, nothing could be heard.
constexpr float LongestFrame = 1;
constexpr double EndNoticeSeconds = 8;
constexpr double SecondsToAskAgain = 10;
// Who is in a room is reminded every few seconds of another's absence.
constexpr double LongestToNameHost = 5;

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

void LogOutcome(std::int32_t error)
{
    Log::Info("matchServer.OnConnnectServer : {} {}", error, BMUserInfo::GetTimeToString());
}

} // namespace

Sequence LeaveForHub()
{
    co_await NextFrame();
    co_await Until([] { return !BMPopupBox::CheckContainPopupbox("PopupboxConfirm"_popup) && !BMScene::isMoveScene(); });
    BMScene::LoadScene(SceneType::EMenu);
}

void LiveLink::Begin(const Mode& played, Link<Battle> begun, MatchRoute& itsRoute, std::function<bool()> isOverNow)
{
    mode = played;
    battle = begun;
    route = &itsRoute;
    isOver = std::move(isOverNow);
    FollowRelay();
    FollowLinks();
    Match().*mode.state = MachPvPState::LoadingReady;
    Match().openingBattle = nullptr;
    RunWith(this, TakeEarlyPackets());
}

void LiveLink::LoadingComplete()
{
    ReplayBuffer();
    Match().*mode.state = MachPvPState::PlayingReady;
}

// As the last login has told.
bool LiveLink::IsBattleRunning() const
{
    const auto state = BMUserInfo::State().brPlayState;
    return state && state->iModeID == ToInt(mode.content) &&
           (state->iPlayState == ToInt(MultyPlayState::ProcessPlaying) ||
            state->iPlayState == ToInt(MultyPlayState::PracticeProcessPlaying));
}

void LiveLink::FollowRelay()
{
    (*mode.steps)().Subscribe(this, [this](const Ref<BRPlayGamePacket>& packet) {
        ReplayBuffer();
        route->MultySyncNot(*battle, *packet);
    });
    MatchServer::OnMultyReplaySyncNot().Subscribe(this,
                                                  [this](const Ref<BRPlayGamePacket>& packet) { ReconnectAction(*packet); });
    MatchServer::OnOfflineUserInfoNot().Subscribe(
        this, [this](const Ref<BRPairInt2>& notice) { route->HearOfLeaving(*battle, notice->first, notice->second); });
    MatchServer::OnOnlineUserInfoNot().Subscribe(this, [this](std::int32_t account) { route->HearOfReturn(*battle, account); });
}

// In the next frame the loop awaits the snapshot, which may have come while the scene was being opened.
Sequence LiveLink::TakeEarlyPackets()
{
    co_await NextFrame();
    ReplayBuffer();
}

// The route holds each packet until the loop has come to it.
void LiveLink::ReplayBuffer()
{
    for (const auto& packet : std::exchange(Match().*mode.early, {}))
        ReconnectAction(*packet);
}

// One who has only just come back is not sent away again.
void LiveLink::ReconnectAction(const BRPlayGamePacket& packet)
{
    if (GetPacketClassType(packet) != PlayPacketClassType::ECheckLastPacket)
        route->MultySyncNot(*battle, packet);
}

bool LiveLink::IsWaiting(const EndReport& report) const
{
    const bool isShowingEnd = battle->hasEnded && (battle->IsRoomManager() || !report.IsSent());
    return !battle->isControlOpen && !battle->steps.current.IsRunning() && !isShowingEnd;
}

bool LiveLink::IsOutOfPatience(bool isWaiting)
{
    secondsWaited = isWaiting ? secondsWaited + std::min(Clock::RealDeltaTime(), LongestFrame) : 0;
    if (secondsWaited < PatienceSeconds)
        return false;
    secondsWaited = 0;
    return true;
}

// A broken link has lost what was under way, even if it could resume.
void LiveLink::FollowLinks()
{
    const auto isLoss = [](const FailedRequest& failed) { return failed.requestID == RmiChannel::AnyRequest; };
    Match().OnRequestFailed().Where(isLoss).Subscribe(this, [this] {
        if (!rejoining.IsRunning())
            ComeBackByLogin();
    });
    GameServer::OnLogin().Subscribe(this, [this](std::int32_t error) {
        if (error == 0 && !isOver())
            rejoining = RunWith(this, HasBattleAlone() ? RejoinFighting() : Rejoin());
    });
}

void LiveLink::ComeBackByLogin()
{
    if (isOver() || battle->IsClosed())
        return;
    if (!HasBattleAlone())
        battle->Close();
    Match().Disconnect();
    Game().LogInAnew();
}

bool LiveLink::IsAlone() const
{
    return std::ranges::all_of(battle->teamInfo,
                               [this](const auto& team) { return team->team == battle->myTeam || team->offlineMode; });
}

bool LiveLink::HasBattleAlone() const
{
    return !battle->IsClosed() && battle->syncInfo && IsAlone();
}

Sequence LiveLink::Rejoin()
{
    battle->Close();
    if (!IsBattleRunning()) {
        Match().Disconnect();
        co_await RealSeconds(EndNoticeSeconds);
        co_return co_await LeaveForHub();
    }
    co_await AskForBattle();
    if (answer != 0)
        co_return co_await LeaveForHub();
    co_await ReopenScene();
}

// Only if another has come back meanwhile, and has begun the battle anew, does this client follow him.
Sequence LiveLink::RejoinFighting()
{
    if (!IsBattleRunning()) {
        // The end of a raid counts even when its room is gone.
        if (mode.content != ContentsType::WorldRaid)
            co_await Rejoin();
        co_return;
    }
    route->isHeard = false;
    for (;; co_await RealSeconds(SecondsToAskAgain)) {
        co_await AskForBattle();
        if (answer == 0)
            break;
        Match().*mode.state = MachPvPState::Playing;
    }

    co_await Until([this, end = Clock::RealTime() + ToMicros(LongestToNameHost)] {
        return mode.isHost() || !(Match().*mode.early).empty() || Clock::RealTime() > end;
    });
    if (!mode.isHost() && !isOver()) {
        battle->Close();
        co_return co_await ReopenScene();
    }
    Match().*mode.state = MachPvPState::Playing;
    route->isHeard = true;
}

Sequence LiveLink::AskForBattle()
{
    Match().Disconnect();
    Match().Connect();
    answer = co_await Next(Match().OnJoinEnded());
    LogOutcome(answer);
    if (answer != 0)
        co_return;
    mode.askForBattle(BMUserInfo::State().AccountID, BMUserInfo::State().brPlayState->RoomIndex);
    answer = co_await Next((*mode.onBattleGiven)().Merge(Match().OnLastSentFailed()));
    LogOutcome(answer);
}

Sequence LiveLink::ReopenScene()
{
    co_await Until([] { return !BMScene::isMoveScene(); });
    isReopening = true;
    BMScene::LoadScene(Ref<SAStage>::Make(mode.scene, mode.content, mode.dungeon()), {.stack = false, .refresh = true});
}
