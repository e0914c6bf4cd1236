#include "base/records/all.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/core/log.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/world_arena.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/world_arena.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/game/world_arena.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"
#include "net/session/request_guard.h"
#include "net/session/session_popups.h"
#include "screens/world_arena/match_state.h"

namespace {

constexpr std::int32_t NobodyFoundText = 22053;
constexpr std::int32_t ConnectionLostText = 23596;
constexpr std::int32_t OpponentLeftText = 24020;

constexpr std::int32_t PracticeJoin = 0;
constexpr std::int32_t RankedJoin = 1;

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

} // namespace

// Queues the player, joins the room when an opponent is found, and leads to the ban and pick.
class PopupboxWorldArenaMatchWaiting : public PopupBoxBase {
public:
    std::int32_t waitingTime = 30;  // seconds until the search is given up
    std::int32_t waitingTime2 = 10; // further seconds until the popup closes in any case
    Link<Button> matchCancelBtn;    // optional
    Link<BCTMPro> stateText;
    bool forceClose = true;
    bool checkDisconnection = true;
    FIELDS_OF(PopupBoxBase, waitingTime, waitingTime2, matchCancelBtn, stateText, forceClose, checkDisconnection)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = boxArg.As<PBWorldArenaMatchWaiting>(); }

protected:
    void Start() override
    {
        if (!arg || MatchState().matchMode == MatchMode::ENone)
            return CloseSelf();
        Match().Disconnect();
        if (matchCancelBtn)
            matchCancelBtn->OnPress().Subscribe(this, [this] { SendCancel(); });
        ListenToQueue();
        ListenToRoom();
        if (checkDisconnection)
            Run(WatchConnection());

        const auto queued = [this] { Run(CancelMatch()); };
        queueGuard.Send(
            this,
            [&] {
                GameServer::StartMatchWorldArenaReq(arg->partyInfo,
                                                    MatchState().matchMode == MatchMode::ERanking ? RankedJoin : PracticeJoin);
            },
            GameServer::OnStartMatchWorldArenaAck(), queued, [this] { Leave(); });
    }

private:
    void ListenToQueue()
    {
        GameServer::OnStartMatchWorldArenaNot().Subscribe(this, [this] {
            ShowMatched();
            Match().Connect();
        });
        GameServer::OnStartAIMatchWorldArenaNot().Subscribe(this, [this] {
            ShowMatched();
            OpenBanAndPick();
        });
        GameServer::OnCancelWorldArenaAck().Subscribe(this,
                                                      [this] { isRaiseMatchCancelTimer ? LeaveWith(NobodyFoundText) : Leave(); });
    }

    void ListenToRoom()
    {
        MatchServer::OnConnnectServer().Subscribe(this, [this](std::int32_t error) { JoinRoom(error); });
        MatchServer::OnJoinRoomAck().Where([](std::int32_t error) { return error != 0; }).Subscribe(this, [this] { Leave(); });
        MatchServer::OnJoinRoomNot().Subscribe(this, [this] { OpenBanAndPick(); });
        MatchServer::OnOfflineUserInfoNot().Subscribe(this, [this](const Ref<BRPairInt2>& away) {
            if (away->first != BMUserInfo::State().AccountID)
                LeaveWith(OpponentLeftText);
        });
    }

    void ShowMatched()
    {
        isMatched = true;
        stateText->SetStringID("worldArena.found"_text);
    }

    void JoinRoom(std::int32_t connectError)
    {
        Log::Info("matchServer.OnConnnectServer : {} {}", connectError, BMUserInfo::GetTimeToString());
        if (connectError == 0)
            return MatchServer::JoinRoomReq(MatchState().roomIndex, BMUserInfo::State().AccountID, MatchState().userArenaInfo,
                                            arg->unitInfo, arg->partyInfo);
        BMPopupBox::ShowMessage(SessionPopups::ConnectionErrorText(connectError))->subjectConfirm.Subscribe(this, [] {
            BMScene::PreScene();
        });
    }

    void OpenBanAndPick()
    {
        MatchState().userUnitInfo = arg->unitInfo;
        BMScene::LoadScene(SceneType::EWorldArenaMatchTeamSetting, {.stack = false, .refresh = true});
    }

    void SendCancel()
    {
        cancelGuard.Send([&] { GameServer::CancelWorldArenaReq(); });
    }

    Sequence CancelMatch()
    {
        co_await Seconds(waitingTime);
        if (!isMatched) {
            isRaiseMatchCancelTimer = true;
            SendCancel();
        }
        if (!forceClose)
            co_return;
        co_await Seconds(waitingTime2);
        Leave();
    }

    Sequence WatchConnection()
    {
        do
            co_await Seconds(1);
        while (Game().GetConnectedState() == IsConnectedState::OK);
        LeaveWith(ConnectionLostText);
    }

    // Once the ban and pick is loading, the room is its affair.
    void Leave()
    {
        if (BMScene::isMoveScene())
            return;
        Match().Disconnect();
        CloseSelf();
    }

    void LeaveWith(std::int32_t textID)
    {
        if (!BMScene::isMoveScene())
            BMPopupBox::ShowToast(BMString::GetString(textID));
        Leave();
    }

    Ref<PBWorldArenaMatchWaiting> arg;
    bool isMatched = false;
    bool isRaiseMatchCancelTimer = false; // the search was given up by the clock, not by the player
    RequestGuard queueGuard, cancelGuard;
};
COMPONENT(PopupboxWorldArenaMatchWaiting)
